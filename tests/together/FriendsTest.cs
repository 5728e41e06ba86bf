using op;
using pb_user;
using server.game;
using server.modules.gear;
using tests.boot;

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
        marrow.run(static () => View.open(WINDOW_ID.SOCIAL));
        foreach (string button in (string[])["tabs/list/item_4", "yesBtn"]) marrow.tap(button);
        town.runUntil(() => fennel.ask(static (long id) => Runtime.social.isFriend(id), marrow.id));
        town.agree();

        Assert.Equal(fennel.ask(static () => Runtime.monster.rep!.templateId), marrow.ask(static (long id) => Runtime.aid.getFriend(id)!.templateId, fennel.id));
        fennel.run(static () => Network.send(OPCODE.USER_C_RENAME, C_RENAME.CreateBuilder().SetName("Fenugreek").Build()));
        fennel.run(static () => sys.dispatch(MonsterEvent.SET_REP, Runtime.monster.bag.Last().id));
        town.give(fennel, static player => player.learn(1000));
        string seen() => marrow.ask(static (long id) => Runtime.social.getFriend(id) is { } friend
            ? $"{friend.name} {friend.level} {friend.repMonsterId} {friend.isOnline}" : "", fennel.id);
        town.runUntil(() => seen().StartsWith("Fenugreek", StringComparison.Ordinal));
        town.agree();
        Assert.Equal(fennel.ask(static () => $"Fenugreek {Runtime.user.level} {Runtime.monster.bag.Last().template.id} True"), seen());

        town.leave(fennel);
        town.runUntil(() => seen().EndsWith("False", StringComparison.Ordinal));
        town.agree();
        fennel = town.join("Fennel");
        town.runUntil(() => seen().EndsWith("True", StringComparison.Ordinal));
        town.agree();

        // Who refuses all that ask, and forgets whom he has asked, keeps his friends.
        marrow.run(static (long id) => sys.dispatch(SocialEvent.FRIEND_SEND, id), DBC.residents.Values.First(static resident => resident.daysAway > 0).id + 0L);
        town.runUntil(() => marrow.ask(static () => Runtime.social.friendProposals.Count) == 1);
        foreach (string button in (string[])["okBtn", "deleteBtn", "yesBtn"]) marrow.tap(button);
        town.runUntil(() => marrow.ask(static () => Runtime.social.friendProposals.Count) == 0);
        town.agree();
        Assert.True(marrow.ask(static (long id) => Runtime.social.isFriend(id), fennel.id));

        marrow.run(static (long id) => sys.dispatch(SocialEvent.FRIEND_DELETE, id), fennel.id);
        town.runUntil(() => fennel.ask(static () => Runtime.social.friends.Count) == 0);
        town.agree();
    }

    [Fact]
    public void who_asks_somebody_back_is_his_friend_and_reads_it()
    {
        _ = tables;
        using var town = new Neighbours();
        Neighbour fennel = town.join("Fennel"), marrow = town.join("Marrow");
        town.setClock(DateTime.Now.AddMilliseconds(Now.shift).AddHours(1));
        fennel.run(static (long id) => sys.dispatch(SocialEvent.FRIEND_SEND, id), marrow.id);
        town.runUntil(() => marrow.ask(static (long id) => Runtime.social.friendRequests.ContainsKey(id), fennel.id));
        Assert.InRange(marrow.ask(static (long id) => Runtime.time.utc - Runtime.social.friendRequests[id].loginTime, fennel.id), -5, 60);
        town.agree();
        marrow.run(static (long id) => sys.dispatch(SocialEvent.FRIEND_SEND, id), fennel.id);
        town.runUntil(() => marrow.ask(static () => View.isAnimateOpen(WINDOW_ID.ALERT)));
        Assert.True(marrow.ask(static () => View.getOpenedWindow(WINDOW_ID.ALERT)!.node.below<Text>().Any(static label => label.text == DBC.text.friends_now)));
        town.agree();
    }

    [Fact]
    public void lessons_bring_something_to_both_each_day()
    {
        _ = tables;
        using var town = new Neighbours();
        var evening = new DateTime(2100, 1, 28, 20, 0, 0);
        town.setClock(evening);
        Neighbour mentor = town.join("Fennel"), pupil = town.join("Marrow");
        town.give(mentor, static player =>
        {
            player.user = player.user.ToBuilder().SetLevel(DBC.userMaxLevel).SetMaxLevelUtc(1).Build();
            var rune = RuneRules.create(new(5), 1, DBC.socialConstants.giveRuneStar, DBC.socialConstants.giveRuneQuality);
            foreach (int mark in (int[])[0, 1]) player.obtain(rune.ToBuilder().SetMark(mark).Build());
        });
        pupil.run(static (long id) => sys.dispatch(SocialEvent.MENTEE_SEND, id), mentor.id);
        town.runUntil(() => mentor.ask(static () => Runtime.social.menteeRequests.Count) == 1);
        mentor.run(static (long id) => sys.dispatch(SocialEvent.MENTEE_ANSWER, id, true), pupil.id);
        town.runUntil(() => pupil.ask(static (long id) => Runtime.social.isMentor(id), mentor.id) && mentor.ask(static () => Runtime.social.hasReward()));
        town.agree();

        for (int day = 0; day < 3; day++)
        {
            town.setClock(evening.AddDays(day));
            town.runUntil(() => pupil.ask(static () => Runtime.social.hasMenteeEnergy() && WholeClient.find("socialBtn")?.get<Button>()?.hint == 1));
            int before = energy(pupil);
            // However often he asks, it comes once.
            pupil.run(static () => sys.dispatch(SocialEvent.MENTEE_ENERGY));
            pupil.run(static () => sys.dispatch(SocialEvent.MENTEE_ENERGY));
            town.runUntil(() => mentor.ask(static () => Runtime.social.hasMentorEnergy()));
            town.agree();
            Assert.InRange(energy(pupil) - before, DBC.socialConstants.menteeDailyEnergy, DBC.socialConstants.menteeDailyEnergy + 1);
            mentor.run(static (long id) => sys.dispatch(SocialEvent.MENTOR_ENERGY, id), pupil.id);
            town.runUntil(() => !mentor.ask(static () => Runtime.social.hasMentorEnergy()));
            town.agree();
        }
        int runes = pupil.ask(static () => Runtime.rune.all.dict.Count);
        mentor.run(static () => View.open(WINDOW_ID.SEND_RUNE));
        choose();
        press(WINDOW_ID.SEND_RUNE, "backBtn");
        choose();
        mentor.run(static () => list("menteeList", WINDOW_ID.SEND_RUNE).onSelect!(0));
        press(WINDOW_ID.SEND_RUNE, "sendBtn");
        town.runUntil(() => pupil.ask(static () => Runtime.rune.all.dict.Count) == runes + 1 && mentor.ask(static () => !Runtime.social.giftCooldown.expired));
        town.runUntil(() => pupil.ask(static (long id) => Runtime.chat.whisperMsg.GetValueOrDefault(id)?[^1].shared?.content.StartsWith("For you", StringComparison.Ordinal), mentor.id) == true);
        foreach (int quest in (int[])[1, 2]) mentor.run(static (int quest) => sys.dispatch(SocialEvent.GET_QUEST_REWARD, quest), quest);
        town.runUntil(() => !mentor.ask(static () => Runtime.social.hasReward()));
        town.agree();

        pupil.run(static () => sys.dispatch(SocialEvent.MENTOR_DELETE, 0L));
        town.runUntil(() => mentor.ask(static () => Runtime.social.mentees.Count) == 0 && pupil.ask(static () => Runtime.social.mentor == null));
        // What was said can still be read, up to the next login.
        town.agree("social");

        static int energy(Neighbour player) => player.ask(static () => Runtime.user.decienergy) / 10;
        static DataListVirtual list(string name, WINDOW_ID window) => View.getOpenedWindow(window)!.node.below<DataListVirtual>().First(list => list.node.name == name);
        void press(WINDOW_ID window, string button) => mentor.run(static (WINDOW_ID window, string name) =>
            View.getOpenedWindow(window)!.node.below<Button>().First(button => button.node.name == name).onClick!(), window, button);

        // One of two is marked, and stays.
        void choose()
        {
            press(WINDOW_ID.SEND_RUNE, "selectBtn");
            town.runUntil(() => mentor.ask(static () => View.isAnimateOpen(WINDOW_ID.RUNE_CHOOSE)));
            Assert.Equal(1, mentor.ask(static () => list("runeGrid", WINDOW_ID.RUNE_CHOOSE).datas!.Count(static cell => cell is runtime.rune.Rune)));
            press(WINDOW_ID.RUNE_CHOOSE, "selectBtn");
        }
    }
}
