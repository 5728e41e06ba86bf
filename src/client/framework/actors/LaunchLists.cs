using module.handler;
using module.service;

namespace module;

/// <summary>What starts with the application, in this order: services first, since handlers call them.</summary>
static class LaunchLists
{
    public static readonly Type[] services =
    [
        typeof(UserService), typeof(AddictionService), typeof(MaintainService), typeof(NoticeService), typeof(NewbieService), typeof(DataCollectService),
        typeof(MonsterService), typeof(AIService), typeof(SummonService), typeof(CraftService), typeof(RuneService), typeof(RelicService), typeof(LootService),
    ];

    public static readonly Type[] handlers = [typeof(AddictionHandler)];
}
