using commdef;
using op;
using pb_walkthr;
using runtime.walkthrough;
using static WALKTHROUGH_TYPE;

namespace module.service;

/// <summary>Rifts, raids and the tower. The answer says itself what was asked.</summary>
public sealed partial class WalkthroughService
{
    void listenToBosses()
    {
        recv<S_LIST_RIFT_PASS>(riftPassHandler);
        recv<S_LIST_RIFT_DAMAGE>(riftDamageHandler);
        recv<S_LIST_RIFT_MF>(riftMfHandler);
        recv<S_LIST_RAID_PASS>(raidPassHandler);
        recv<S_LIST_RAID_FAST>(raidFastHandler);
        recv<S_LIST_RAID_MF>(raidMfHandler);
        recv<S_LIST_TOWER_PASS>(towerPassHandler);
    }

    public void queryRiftPass(int bossId) => queryRift(kept.riftPass, OPCODE.WALKTHR_C_LIST_RIFT_PASS, bossId);
    public void queryRiftDamage(int bossId) => queryRift(kept.riftDamage, OPCODE.WALKTHR_C_LIST_RIFT_DAMAGE, bossId);
    public void queryRiftMf(int bossId) => queryRift(kept.riftMf, OPCODE.WALKTHR_C_LIST_RIFT_MF, bossId);

    void queryRift(Dictionary<int, WalkthroughList> lists, OPCODE opcode, int bossId) =>
        query(lists.GetValueOrDefault(bossId), WalkthroughNotification.RETRIEVED_RIFT, opcode, C_LIST_RIFT_PASS.CreateBuilder().SetBossId(bossId).Build());

    public void queryRaidPass(SCHOOL school, DIFFICULTY difficulty) => queryRaid(kept.raidPass, OPCODE.WALKTHR_C_LIST_RAID_PASS, school, difficulty);
    public void queryRaidFast(SCHOOL school, DIFFICULTY difficulty) => queryRaid(kept.raidFast, OPCODE.WALKTHR_C_LIST_RAID_FAST, school, difficulty);
    public void queryRaidMf(SCHOOL school, DIFFICULTY difficulty) => queryRaid(kept.raidMf, OPCODE.WALKTHR_C_LIST_RAID_MF, school, difficulty);

    void queryRaid(Dictionary<(SCHOOL, DIFFICULTY), WalkthroughList> lists, OPCODE opcode, SCHOOL school, DIFFICULTY difficulty) =>
        query(lists.GetValueOrDefault((school, difficulty)), WalkthroughNotification.RETRIEVED_RAID, opcode,
            C_LIST_RAID_PASS.CreateBuilder().SetSchool(school).SetDifficulty(difficulty).Build());

    public void queryTowerPass(TOWER_DIFFICULTY difficulty, int floor) =>
        query(kept.getTowerRecord((int)difficulty, floor), WalkthroughNotification.RETRIEVED_TOWER, OPCODE.WALKTHR_C_LIST_TOWER_PASS,
            C_LIST_TOWER_PASS.CreateBuilder().SetDifficulty(difficulty).SetFloor(floor).Build());

    static void riftPassHandler(S_LIST_RIFT_PASS answer) => kept.riftPass[answer.BossId] = takeRifts(answer.RiftSummaryList, PASS);
    static void riftDamageHandler(S_LIST_RIFT_DAMAGE answer) => kept.riftDamage[answer.BossId] = takeRifts(answer.RiftSummaryList, DAMAGE);
    static void riftMfHandler(S_LIST_RIFT_MF answer) => kept.riftMf[answer.BossId] = takeRifts(answer.RiftSummaryList, MF);

    static WalkthroughList takeRifts(IReadOnlyList<RiftSummary> summaries, WALKTHROUGH_TYPE sort) =>
        take(WalkthroughNotification.RETRIEVED_RIFT, summaries, summary => new WalkthroughCommonRecord(summary, sort));

    static void raidPassHandler(S_LIST_RAID_PASS answer) => kept.raidPass[(answer.School, answer.Difficulty)] = takeRaids(answer.RaidSummaryList, PASS);
    static void raidFastHandler(S_LIST_RAID_FAST answer) => kept.raidFast[(answer.School, answer.Difficulty)] = takeRaids(answer.RaidSummaryList, FAST);
    static void raidMfHandler(S_LIST_RAID_MF answer) => kept.raidMf[(answer.School, answer.Difficulty)] = takeRaids(answer.RaidSummaryList, MF);

    static WalkthroughList takeRaids(IReadOnlyList<RaidSummary> summaries, WALKTHROUGH_TYPE sort) =>
        take(WalkthroughNotification.RETRIEVED_RAID, summaries, summary => new WalkthroughRaidRecord(summary, sort));

    static void towerPassHandler(S_LIST_TOWER_PASS answer) => (answer.Difficulty == TOWER_DIFFICULTY.TD_HARD ? kept.towerHard : kept.towerNormal)[answer.Floor] =
        take(WalkthroughNotification.RETRIEVED_TOWER, answer.TowerSummaryList, static summary => new WalkthroughCommonRecord(summary, PASS));
}
