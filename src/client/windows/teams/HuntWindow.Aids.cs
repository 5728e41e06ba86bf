/*
 * Brings lent monsters into the hunt window: it lists those that fit, lets one of them join, and
 * gives the reason when one may not. A lent monster is known by its aidData, and borrowed finds
 * the one already in a team. A touch is judged by refusal, while updateListLock marks the entries
 * beforehand by conditions of its own, so a new rule usually has to go into both.
 */
using runtime.monster;
using static commdef.DIALOG_OPEN_FUNCTION;

/// <summary>Friends, guild members and a few figures of the game lend a monster for one battle.</summary>
public abstract partial class HuntWindow
{
    [Part] Node asstantLabelObj;
    [Part] Node? aidEmptyLabel;

    List<Monster> aids => Runtime.aid.displayList.FindAll(isFit);
    protected virtual bool isFit(Monster monster) => true;
    AidInfo? borrowed => teams.Select(static team => team.aidInfo).FirstOrDefault(static aid => aid != null);

    void refreshAids()
    {
        asstantLabelObj.active = Runtime.guild is not { inGuild: true } && Runtime.newbie.isContentOpen(DOF_MONSTER_AID);
        aidList.fill(aids);
        aidEmptyLabel?.active = aidList.length == 0;
    }

    public void onAidRefresh()
    {
        // Newcomers must get their prepareData first, for updateListLock passes over any monster
        // without it.
        foreach (var monster in Runtime.aid.displayList.Where(static monster => monster.prepareData == null)) remember(monster);
        refreshAids();
        updateListLock();
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }

    /// <summary>Somebody lends another monster now; it takes the place of the one before.</summary>
    public void updateAid(Monster monster)
    {
        // Only lenders with a userId above 0 are matched. The places are collected before
        // addMonster changes the allies by which they were found.
        var places = mySlots.Values.Where(slot => slot.ally?.aidData is { userId: > 0 } data && data.userId == monster.aidData?.userId).ToArray();
        foreach (var slot in places) addMonster(monster, slot.slot, false);
        onTeamChanged();
    }

    void onSupportClick() => openPicker(DBC.text.select_rep_monster, aids, onAidMonsterClicked);

    void onAidMonsterClicked(Monster monster)
    {
        if (monster.aidData == null) return;
        if (isChecked(monster)) removeMonster(monster);
        else if (refusal(monster, monster.aidData) is { } reason)
        {
            View.prompt(reason);
            return;
        }
        else joinTeam(monster);
        onTeamChanged();
    }

    /// <summary>Front and rear are filled before anybody looks at who is in them.</summary>
    protected virtual bool hasLines => false;

    string? refusal(Monster monster, AidData aid)
    {
        // The first reason that is not null is shown. With hasLines a full team comes first and
        // the monster's own reason after the lender's; otherwise the monster's comes first and the
        // full team last. That somebody is already borrowed is said only when nothing else
        // applies.
        string? full = curSlot == -1 ? DBC.text.formation_full_dialog : null;
        return (hasLines ? full ?? refusal(aid) ?? refusal(monster) : refusal(monster) ?? refusal(aid) ?? full)
            ?? (borrowed != null ? DBC.text.aid_monster_count_limit : null);
    }

    string? refusal(AidData aid)
    {
        int most = DBC.constants.playerAidChanceMax;
        // The limit counts for friends and guild members alone; once playerUsedCount reaches it,
        // even one who has not been used yet is refused.
        if (aid.type is AID_TYPE.FRIEND or AID_TYPE.GUILD && Runtime.aid.playerUsedCount >= most) return strutil.param(DBC.text.assistant_chance_all_used, most);
        if (!aid.used) return null;
        float left = Runtime.aid.resetRemain.remainSecond;
        return strutil.param(DBC.text.aid_monster_used, hasLines ? timeutil.dayfmt(left) : timeutil.D_H_M(left));
    }

    protected override void updateListLock()
    {
        foreach (var monster in Runtime.monster.bag) monster.prepareData?.isNotavailable = isFull || refusal(monster) != null;
        // Unlike the bag, these are also locked as soon as one is borrowed, and when they have
        // been used or do not fit.
        foreach (var monster in Runtime.aid.displayList)
            monster.prepareData?.isNotavailable = isFull || borrowed != null || monster.aidData is null or { used: true } || !isFit(monster) || refusal(monster) != null;
    }
}
