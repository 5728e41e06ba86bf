/*
 * Lists the borrowed monsters, decides whether one may join the team and locks those that can't. A
 * click either takes a checked monster out, prompts the reason that refusal gives, or puts the
 * monster in curSlot. The builder's aidInfo tells that a borrowed monster is already in the team,
 * which blocks a second one. Both ways of changing the team end in onTeamChanged.
 */
using runtime.monster;
using static commdef.DIALOG_OPEN_FUNCTION;

/// <summary>Friends, guild members and a few figures of the game lend a monster for one battle.</summary>
public sealed partial class WindowPrepare
{
    List<Monster> aids => attrgeon == null ? Runtime.aid.displayList : Runtime.aid.displayList.FindAll(isFit);
    bool isFit(Monster monster) => attrgeon == null || monster.template.school == attrgeon.school && !isWisp(monster);

    void refreshAids()
    {
        // A null guild counts as not being in one, so the label shows then too, once the content
        // is open.
        asstantLabelObj.active = Runtime.guild is not { inGuild: true } && Runtime.newbie.isContentOpen(DOF_MONSTER_AID);
        aidList.datas = aids;
        aidEmptyLabel.active = aidList.length == 0;
        aidList.refresh();
    }

    public void onAidRefresh()
    {
        refreshAids();
        updateListLock();
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }

    /// <summary>Somebody lends another monster now; it takes the place of the one before.</summary>
    public void updateAid(Monster monster)
    {
        // Lenders are matched by user id, and ids of 0 or less don't count. ToArray finishes the
        // search before addMonster starts to change the team.
        var places = mySlots.Values.Where(slot => slot.ally?.aidData is { userId: > 0 } data && data.userId == monster.aidData?.userId).ToArray();
        foreach (var slot in places) addMonster(monster, slot.slot, false);
        onTeamChanged();
    }

    void onSupportClick() => openPicker(DBC.text.select_rep_monster, aids, onAidMonsterClicked);

    void onAidMonsterClicked(Monster monster)
    {
        if (monster.aidData == null) return;
        if (monster.prepareData?.isChecked == true) removeMonster(monster);
        else if (refusal(monster.aidData) is { } reason)
        {
            View.prompt(reason);
            return;
        }
        else addMonster(monster, curSlot, true);
        onTeamChanged();
    }

    string? refusal(AidData aid)
    {
        var (text, most) = (DBC.text, DBC.constants.playerAidChanceMax);
        // Friends and guild members share one count: with a maximum of 3, a fourth use is refused.
        // Other kinds of aid skip this test.
        if (aid.type is AID_TYPE.FRIEND or AID_TYPE.GUILD && Runtime.aid.playerUsedCount >= most) return strutil.param(text.assistant_chance_all_used, most);
        if (aid.used) return strutil.param(text.aid_monster_used, timeutil.D_H_M(Runtime.aid.resetRemain.remainSecond));
        // A curSlot of -1 means there is no slot to fill; null means that nothing speaks against
        // the monster.
        return curSlot == -1 ? text.formation_full_dialog : _builder?.aidInfo != null ? text.aid_monster_count_limit : null;
    }

    protected override void updateListLock()
    {
        base.updateListLock();
        if (_builder == null) return;
        foreach (var monster in Runtime.aid.displayList)
            if (monster.prepareData != null) monster.prepareData.isNotavailable = _builder.isFull || _builder.aidInfo != null || monster.aidData is null or { used: true } || !isFit(monster);
    }

    public void monsterAiChanged(int monsterId)
    {
        foreach (var slot in mySlots.Values.Where(slot => slot.ally?.id == monsterId)) slot.refresh();
        onTeamChanged();
    }
}
