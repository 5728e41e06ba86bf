using module.handler;
using module.service;

namespace module;

/// <summary>What starts with the application, in this order: services first, since handlers call them.</summary>
static class LaunchLists
{
    public static readonly Type[] services =
    [
        typeof(EntranceService), typeof(LoginService), typeof(MaintainService), typeof(UserService), typeof(ChatService), typeof(RuneService),
        typeof(MonsterService), typeof(BattleService), typeof(SummonService), typeof(ScenarioService), typeof(LootService), typeof(DungeonService),
        typeof(ArenaService), typeof(TowerService), typeof(MailService), typeof(ShopService), typeof(QuestService), typeof(GuildService),
        typeof(GwarService), typeof(RewardService), typeof(RaidService), typeof(SiegeService), typeof(RiftService), typeof(RTAService),
        typeof(RTABPService), typeof(RTAStatsService), typeof(LoopeventService), typeof(WelfareService), typeof(PaymentService),
        typeof(TrainService), typeof(NewbieService), typeof(AddictionService), typeof(AIService), typeof(GbossService), typeof(DataCollectService),
        typeof(AiarenaService), typeof(NoticeService), typeof(CraftService), typeof(FlasheventService), typeof(DemoService),
        typeof(AttrgeonService), typeof(ContinuousService), typeof(FestivalService), typeof(GuildquestService), typeof(SocialService),
        typeof(RelicService), typeof(ReligeonService)
    ];

    public static readonly Type[] handlers =
    [
        typeof(GameHandler), typeof(LoginHandler), typeof(MonsterHandler), typeof(RuneHandler), typeof(BattleHandler), typeof(UserHandler),
        typeof(ShopHandler), typeof(GuildHandler), typeof(QuestHandler), typeof(GwarHandler), typeof(ChatHandler), typeof(SiegeHandler),
        typeof(MailHandler), typeof(RTAHandler), typeof(BanpickHandler), typeof(PaymentHandler), typeof(Payment3rdHandler),
        typeof(AddictionHandler), typeof(GetItemHandler), typeof(GbossHandler), typeof(ArenaHandler), typeof(LootHandler),
        typeof(WalkthroughHandler), typeof(DemoHandler), typeof(SocialHandler), typeof(RelicHandler)
    ];
}
