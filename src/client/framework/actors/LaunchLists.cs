namespace module;

/// <summary>
/// What starts with the application, in this order: services first, since handlers call them. A name whose class does not
/// exist yet is passed over.
/// </summary>
static class LaunchLists
{
    public static readonly Type[] services = find("service",
        "EntranceService", "LoginService", "MaintainService", "UserService", "ChatService", "RuneService", "MonsterService", "BattleService",
        "SummonService", "ScenarioService", "LootService", "DungeonService", "ArenaService", "TowerService", "MailService", "ShopService",
        "QuestService", "GuildService", "GwarService", "RewardService", "RaidService", "SiegeService", "RiftService", "RTAService", "RTABPService",
        "RTAStatsService", "LoopeventService", "WelfareService", "PaymentService", "TrainService", "NewbieService", "AddictionService", "AIService",
        "GbossService", "DataCollectService", "AiarenaService", "NoticeService", "CraftService", "FlasheventService", "DemoService",
        "AttrgeonService", "ContinuousService", "FestivalService", "GuildquestService", "SocialService", "RelicService", "ReligeonService");

    public static readonly Type[] handlers = find("handler",
        "GameHandler", "LoginHandler", "MonsterHandler", "RuneHandler", "BattleHandler", "UserHandler", "ShopHandler", "GuildHandler", "QuestHandler",
        "GwarHandler", "ChatHandler", "SiegeHandler", "MailHandler", "RTAHandler", "BanpickHandler", "PaymentHandler", "Payment3rdHandler",
        "AddictionHandler", "GetItemHandler", "GbossHandler", "ArenaHandler", "LootHandler", "WalkthroughHandler", "DemoHandler", "SocialHandler",
        "RelicHandler");

    static Type[] find(string kind, params string[] names) =>
        [.. names.Select(name => typeof(LaunchLists).Assembly.GetType($"module.{kind}.{name}")).OfType<Type>()];
}
