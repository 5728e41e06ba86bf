using pb_kept;
using pb_loopevent;
using protocol;
using server.game;
using server.modules.quests;

namespace server.modules.events;

/// <summary>The fair: one event after the other, each with a game that takes points, with quests and with shops.</summary>
sealed class LoopeventModule(Random random) : IServerModule
{
    readonly IFairGame[] games = [new RuneOrder(random), new RuneForge(random), new MonsterOrder(random), new PrizeWheel(random), new Reels(random),
        new CardTable(random)];

    public void register(Router router)
    {
        router.tell<S_OPEN>(static (_, _, after) => after);
        router.tell<FairDay>(static (_, _, after) => after!.HasCards ? S_CM_DAILY_RESET.DefaultInstance : null);
        // Always all of them: the client may have begun at zero since.
        router.tell<EventInfo>(static (_, _, after) => after == null ? null
            : S_UPDATE.CreateBuilder().SetUsedActivepoint(after.UsedActivepoint).SetTodayActivepoint(after.TodayActivepoint)
            .SetAccumulateActivepoint(after.AccumulateActivepoint).Build());
        router.tell<QuestData>(static (id, _, after) => S_UPDATE.CreateBuilder()
            .AddQuest(after ?? QuestData.CreateBuilder().SetQuestId(id).SetCurrentValue(0).SetIsCollected(false).Build()).Build());
        router.on<C_GET_QUEST_REWARD>(static (player, request) =>
        {
            Prizes.give(player, FairQuests.collect(player, request.Id).reward);
            return S_GET_QUEST_REWARD.CreateBuilder().SetId(request.Id).Build();
        });
        foreach (var game in games) game.register(router);
        FairShop.register(router);
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return Fair.told(player);
    }

    public void arrive(Player player) => Fair.renew(player);
    public void tick(Player player) => Fair.renew(player);
    public void follow(Player player) => FairShop.follow(player);
}
