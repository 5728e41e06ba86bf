/*
 * Adds a survival battle to the festival battle window, with its wave counts, leading enemies and
 * reward track. survivalBattleId and linearBattleIds must be set before opening, since the base
 * class's onOpen reads both through the overrides. showOther draws the texts and enemies, while
 * checkSurvivalReward fills the rewards and scrolls to the next one, both on updates and when the
 * tab is shown.
 */
using commdef;
using dbc;
using runtime.festival;

/// <summary>The battles of Candlewake, and its gate, where the waves have no end.</summary>
public sealed class WindowXmasbattle : FestivalBattleWindow
{
    const float scrollTime = 0.3f;

    [Part] RadioButton survivalTab;
    [Part] Node survivalGroup;
    [Part] Text survivalTitleLabel, survivalDescLabel, todayWaveLabel, rewardLabel, remainLabel;
    [Part] Progresser survivalBar;
    [Part] DataListVirtual enemyList, survivalRewardList;
    [Part] ScrollView rewardScroller;
    [Part] Button survivalStartBtn;

    public int survivalBattleId;
    public int[] linearBattleIds = [];

    protected override int shownFestival => DBC.clientConstants.festivalXmasId;
    protected override IEnumerable<int> linearBattles => linearBattleIds;
    protected override (RadioButton tab, Node group) other => (survivalTab, survivalGroup);

    /// <summary>
    /// Null while the runtime holds no such battle; the methods that use it then leave their part
    /// of the window unchanged.
    /// </summary>
    FestivalSurvivalInfo? info => Runtime.festival?.getBattle(survivalBattleId)?.survivalInfo;

    protected override void onAwake()
    {
        base.onAwake();
        enemyList.onClick = index => View.open(WINDOW_ID.MONSTER_ENEMY, enemyList.datas![index]);
        survivalStartBtn.onClick = () => prepare(Runtime.festival.getBattle(survivalBattleId));
    }

    /// <summary>
    /// Without a battle to come from, the comparison with null is false and the linear tab is
    /// shown.
    /// </summary>
    protected override bool beginsWithOther(int? battle) => battle == survivalBattleId;

    public void updateInfo()
    {
        updateLinear();
        showOther();
        checkSurvivalReward();
    }

    protected override void showOther()
    {
        updateSurvivalInfo();
        if (info is { } battle) enemyList.fill(leadersOf(battle.enemySetId));
    }

    void updateSurvivalInfo()
    {
        // The indexer throws for an unknown id, so survivalBattleId must name a row of the table.
        var row = DBC.festivalBattles[survivalBattleId];
        (survivalTitleLabel.text, survivalDescLabel.text) = (row.name, strutil.format(row.description));
        if (info is not { } battle) return;
        rewardLabel.text = $"{battle.accumulatedWave}/{battle.progressMaxWave}";
        // A day without a wave shows dashes instead of 0.
        todayWaveLabel.text = battle.todayWave < 1 ? "---" : $"{battle.todayWave}";
        survivalBar.set(battle.getRewardPct());
        updateCountdown();
    }

    /// <summary>The two who lead the attack.</summary>
    public static Enemy[] leadersOf(int enemySet)
    {
        const int star = 6, level = 60;
        // Fewer than two families give no enemies; families after the second are ignored.
        if (DBC.festivalSurvivalEnemySets.GetValueOrDefault(enemySet)?.families is not [var first, var second, ..]) return [];
        return [leader(first, SCHOOL.SCH_LIGHT), leader(second, SCHOOL.SCH_DARK)];

        static Enemy leader(int family, SCHOOL school) =>
            new() { template = DBC.getCollectableByFamilyAndSchool(family, school)?.id ?? 0, type = UNIT_TYPE.UNIT_BOSS, star = star, level = level };
    }

    protected override void updateCountdown() => remainLabel.text = festival == null ? "" : timeutil.H_M_S(festival.dayEndTime.remainSecond);

    protected override void showOtherGroup()
    {
        // The group is switched on first, and the rewards are filled and scrolled after that.
        base.showOtherGroup();
        checkSurvivalReward();
    }

    /// <summary>The next reward comes into view.</summary>
    void checkSurvivalReward()
    {
        if (info is not { } battle) return;
        survivalRewardList.fill(battle.rewards);
        // rewardNumber counts from 1 and rows from 0, so reward 3 scrolls to row 2.
        glide(rewardScroller, survivalRewardList.getScrollNormalizedPosition(battle.rewardNumber - 1), scrollTime);
    }
}
