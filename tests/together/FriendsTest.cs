using op;
using pb_user;
using tests.server;

namespace tests.together;

public sealed class FriendsTest(GameTables tables) : IClassFixture<GameTables>
{
    [Fact]
    public void friends_see_each_other_change()
    {
        _ = tables;
        using var town = new Neighbours();
        Neighbour fennel = town.join("Fennel"), marrow = town.join("Marrow");
        fennel.run(static (long id) => sys.dispatch(SocialEvent.FRIEND_SEND, id), marrow.id);
        town.runUntil(() => marrow.ask(static (long id) => Runtime.social.friendRequests.ContainsKey(id), fennel.id));
        town.agree();
        marrow.run(static (long id) => sys.dispatch(SocialEvent.FRIEND_ANSWER, id, true), fennel.id);
        town.runUntil(() => fennel.ask(static (long id) => Runtime.social.isFriend(id), marrow.id));
        town.agree();

        fennel.run(static () => Network.send(OPCODE.USER_C_RENAME, C_RENAME.CreateBuilder().SetName("Fenugreek").Build()));
        fennel.run(static () => sys.dispatch(MonsterEvent.SET_REP, Runtime.monster.bag.Last().id));
        town.give(fennel, static player => player.learn(1000));
        string seen() => marrow.ask(static (long id) => Runtime.social.getFriend(id) is { } friend ? $"{friend.name} {friend.level} {friend.repMonsterId} {friend.isOnline}" : "", fennel.id);
        town.runUntil(() => seen().StartsWith("Fenugreek", StringComparison.Ordinal));
        town.agree();
        Assert.Equal(fennel.ask(static () => $"Fenugreek {Runtime.user.level} {Runtime.monster.bag.Last().template.id} True"), seen());

        town.leave(fennel);
        town.runUntil(() => seen().EndsWith("False", StringComparison.Ordinal));
        town.agree();
        fennel = town.join("Fennel");
        town.runUntil(() => seen().EndsWith("True", StringComparison.Ordinal));
        town.agree();
        marrow.run(static (long id) => sys.dispatch(SocialEvent.FRIEND_DELETE, id), fennel.id);
        town.runUntil(() => fennel.ask(static () => Runtime.social.friends.Count) == 0);
        town.agree();
    }
}
