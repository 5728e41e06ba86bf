using commdef;
using op;
using pb_walkthr;
using runtime.walkthrough;
using static WALKTHROUGH_TYPE;

namespace module.service;

/// <summary>Lists of which there are few: they are asked for each time.</summary>
public sealed partial class WalkthroughService
{
    void listenToDungeons()
    {
        recv<S_LIST_DUNGEON_PASS>(dungeonPassHandler);
        recv<S_LIST_DUNGEON_FAST>(dungeonFastHandler);
        recv<S_LIST_DUNGEON_MF>(dungeonMfHandler);
        recv<S_LIST_ATTRGEON_PASS>(attrgeonPassHandler);
        recv<S_LIST_ATTRGEON_FAST>(attrgeonFastHandler);
        recv<S_LIST_ATTRGEON_ENERGY>(attrgeonEnergyHandler);
        recv<S_LIST_RELIGEON_PASS>(religeonPassHandler);
        recv<S_LIST_RELIGEON_FAST>(religeonFastHandler);
        recv<S_LIST_RELIGEON_MF>(religeonMfHandler);
        recv<S_LIST_FESTIVAL_PASS>(festivalPassHandler);
    }

    public void queryDungeonPass(DUNGEON_TYPE type, DUNGEON_MODE mode, int heroicOption) => queryDungeon(OPCODE.WALKTHR_C_LIST_DUNGEON_PASS, type, mode, heroicOption);
    public void queryDungeonFast(DUNGEON_TYPE type, DUNGEON_MODE mode, int heroicOption) => queryDungeon(OPCODE.WALKTHR_C_LIST_DUNGEON_FAST, type, mode, heroicOption);
    public void queryDungeonMf(DUNGEON_TYPE type, DUNGEON_MODE mode, int heroicOption) => queryDungeon(OPCODE.WALKTHR_C_LIST_DUNGEON_MF, type, mode, heroicOption);

    /// <summary>The opcode says by what the list is ranked; the requests are alike.</summary>
    void queryDungeon(OPCODE opcode, DUNGEON_TYPE type, DUNGEON_MODE mode, int heroicOption)
    {
        var request = C_LIST_DUNGEON_PASS.CreateBuilder().SetType(type).SetMode(mode);
        if (mode == DUNGEON_MODE.DM_HEROIC) request.SetHeroicOption(heroicOption);
        send(opcode, request.Build());
    }

    public void queryAttrgeonPass(SCHOOL school) => queryAttrgeon(OPCODE.WALKTHR_C_LIST_ATTRGEON_PASS, school);
    public void queryAttrgeonFast(SCHOOL school) => queryAttrgeon(OPCODE.WALKTHR_C_LIST_ATTRGEON_FAST, school);
    public void queryAttrgeonEnergy(SCHOOL school) => queryAttrgeon(OPCODE.WALKTHR_C_LIST_ATTRGEON_ENERGY, school);
    void queryAttrgeon(OPCODE opcode, SCHOOL school) => send(opcode, C_LIST_ATTRGEON_PASS.CreateBuilder().SetSchool(school).Build());

    public void queryReligeonPass(int id) => queryReligeon(OPCODE.WALKTHR_C_LIST_RELIGEON_PASS, id);
    public void queryReligeonFast(int id) => queryReligeon(OPCODE.WALKTHR_C_LIST_RELIGEON_FAST, id);
    public void queryReligeonMf(int id) => queryReligeon(OPCODE.WALKTHR_C_LIST_RELIGEON_MF, id);
    void queryReligeon(OPCODE opcode, int id) => send(opcode, C_LIST_RELIGEON_PASS.CreateBuilder().SetReligeonId(id).Build());

    public void queryFestivalPass(int battleId) => send(OPCODE.WALKTHR_C_LIST_FESTIVAL_PASS, C_LIST_FESTIVAL_PASS.CreateBuilder().SetBattleId(battleId).Build());

    static void dungeonPassHandler(S_LIST_DUNGEON_PASS answer) => takeDungeons(answer.DungeonSummaryList, PASS, answer.Type);
    static void dungeonFastHandler(S_LIST_DUNGEON_FAST answer) => takeDungeons(answer.DungeonSummaryList, FAST, answer.Type);
    static void dungeonMfHandler(S_LIST_DUNGEON_MF answer) => takeDungeons(answer.DungeonSummaryList, MF, answer.Type);

    static void takeDungeons(IReadOnlyList<DungeonSummary> summaries, WALKTHROUGH_TYPE sort, DUNGEON_TYPE type) =>
        take(WalkthroughNotification.RETRIEVED_DUNGEON, summaries, summary => new WalkthroughCommonRecord(summary, sort, type));

    static void attrgeonPassHandler(S_LIST_ATTRGEON_PASS answer) => takeAttrgeons(answer.SummaryList, PASS);
    static void attrgeonFastHandler(S_LIST_ATTRGEON_FAST answer) => takeAttrgeons(answer.SummaryList, FAST);
    static void attrgeonEnergyHandler(S_LIST_ATTRGEON_ENERGY answer) => takeAttrgeons(answer.SummaryList, ENERGY);

    static void takeAttrgeons(IReadOnlyList<AttrgeonSummary> summaries, WALKTHROUGH_TYPE sort) =>
        take(WalkthroughNotification.RETRIEVED_ATTRGEON, summaries, summary => new WalkthroughCommonRecord(summary, sort));

    static void religeonPassHandler(S_LIST_RELIGEON_PASS answer) => takeReligeons(answer.SummaryList, PASS);
    static void religeonFastHandler(S_LIST_RELIGEON_FAST answer) => takeReligeons(answer.SummaryList, FAST);
    static void religeonMfHandler(S_LIST_RELIGEON_MF answer) => takeReligeons(answer.SummaryList, MF);

    static void takeReligeons(IReadOnlyList<ReligeonSummary> summaries, WALKTHROUGH_TYPE sort) =>
        take(WalkthroughNotification.RETRIEVED_RELIGEON, summaries, summary => new WalkthroughCommonRecord(summary, sort));

    static void festivalPassHandler(S_LIST_FESTIVAL_PASS answer) =>
        take(WalkthroughNotification.RETRIEVED_FESTIVAL, answer.FestbattleSummaryList, summary => new WalkthroughCommonRecord(summary, PASS, answer.BattleId));
}
