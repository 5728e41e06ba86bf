/*
 * Shows one battle pass: its progress and the challenges of the chapter whose tab is chosen.
 * onOpen takes the pass from initParam, builds the tabs and selects the first; turnTo stores the
 * chapter and refresh draws it. The listener calls update and checkHint when a challenge changes,
 * so the row and the tab hints follow without a refill.
 */
using runtime.quest;

/// <summary>The challenges of one pass, by chapter.</summary>
public sealed class WindowBattlepass : WindowBase
{
    [Part] AreaCurrency currencyArea;
    [Part] AreaTab tabs;
    [Part] Text nameLabel, progressLabel;
    [Part] ScrollView scrollView;
    [Part] DataListVirtual challengeList;
    /// <summary>One for each pass.</summary>
    [Part] Box[] banners;

    BattlepassVO pass = null!;
    int subtype;

    /// <summary>Places without a chapter come last.</summary>
    int[] subtypes => [.. pass.template.subtypes.TakeWhile(static subtype => subtype != 0)];

    protected override void onAwake()
    {
        base.onAwake();
        tabs.onChange = turnTo;
    }

    protected override void onOpen()
    {
        // WindowChallenge passes the id as an int; anything else fails at the cast.
        pass = Runtime.quest.battlepasses[(int)initParam!];
        updateCurrency();
        // Ids start at 1 and banners at 0, so pass 2 shows banners[1].
        for (int i = 0; i < banners.Length; i++) banners[i].active = i == pass.id - 1;
        tabs.setTabs([.. subtypes.Select(static subtype => DBC.getDefname(DEFNAMES.CHALLENGE_SUBTYPE_NAME, subtype))]);
        // onOpen does not fill the list itself: it relies on this selection reaching turnTo
        // through onChange.
        tabs.selectIndex = 0;
        checkHint();
    }

    public void updateCurrency() => currencyArea.update();

    void turnTo(int tab)
    {
        // Set before refresh, which reads it.
        subtype = subtypes[tab];
        refresh();
        scrollView.position = Vector2.One;
    }

    public void refresh()
    {
        nameLabel.text = pass.template.name;
        progressLabel.text = $"{pass.completeCount}/{pass.totalCount}";
        challengeList.fill(getChallenges(subtype));
    }

    /// <summary>
    /// The first 0 ends the chapter: 11, 12, 0, 13 gives 11 and 12. Ids without a challenge are
    /// dropped, and an unknown chapter gives an empty list.
    /// </summary>
    List<ChallengeVO> getChallenges(int subtype) =>
        [.. (pass.template.challenges.GetValueOrDefault(subtype) ?? []).TakeWhile(static id => id != 0).Select(Runtime.quest.getChallenge).OfType<ChallengeVO>()];

    /// <summary>Who has the pass is only told of the rewards that come with it.</summary>
    public void checkHint()
    {
        foreach (var (tab, subtype) in subtypes.Index())
            tabs.setHint(tab, getChallenges(subtype)
                .Count(challenge => challenge.isComplete && !(pass.paymentActive ? challenge.payReward : challenge.freeReward).claimed));
    }

    public void update(ChallengeVO challenge)
    {
        progressLabel.text = $"{pass.completeCount}/{pass.totalCount}";
        challengeList.update(challenge);
    }
}
