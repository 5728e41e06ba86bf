using runtime.guildquest;

/// <summary>What there is to do this week, and the chests that wait on the way.</summary>
public partial class WindowGuild
{
    [Part] DataListVirtual questProgressList, questList;
    [Part] ScrollView questScroller;
    [Part] Text questTimeLabel;
    [Part] Button questRankBtn;

    void prepareErrands() => questRankBtn.onClick = static () => View.open(WINDOW_ID.GUILDQUESTRANK);

    public void refreshQuest()
    {
        if (!guild.inGuild) return;
        fill(questProgressList, DBC.guildQuestProgresses);
        fill(questList, [.. Runtime.gquest?.getQuestList() ?? []]);
        tickRemain();
        updateQuestProgress();
    }

    public void updateQuest(GuildQuestVO quest)
    {
        questList.update(quest);
        checkQuestHint();
    }

    public void updateQuestProgress()
    {
        questProgressList.refresh();
        if (guild.profile is { } profile) showTiers(profile);
        checkQuestHint();
    }

    void tickRemain() => questTimeLabel.text = Runtime.gquest is { } week ? timeutil.D_H_M(week.endTime.remainSecond) : RecordTexts.none;

    void checkQuestHint()
    {
        if (guild.inGuild && Runtime.gquest is { } week) tabArea.setHint((int)TAB_GUILD.QUEST, week.hasReward() || week.hasProgressReward() ? 1 : 0);
    }
}
