/*
 * Shows a monster with its signs and redraws the parts that change with its data, place, selection
 * or counts. refresh stores the monster, draws face, leader and mark, then runs updatePrepareData
 * and updateAidData. If decorate brings the place before there is a monster, it is only kept, and
 * the next refresh uses it. The siege and aid counts share one label, so both setters go through
 * updateCount.
 */
using System.Globalization;
using runtime.monster;

/// <summary>A monster in the lists from which teams, materials and defenders are chosen.</summary>
public sealed partial class MonslotMedium : ListItem
{
    [Part] MonsterFace face;
    [Part] LeaderIcon leaderIcon;
    [Part] Image checkIcon, statusIcon, rimImage, alertImage, speedIcon;
    [Part] Text maxLabel, countLabel, ownerLabel, speedLabel;
    [Part] Box countObj, speedObj;

    Monster? _monster;
    int _aidCount, _siegeCount;
    MONPLACE _status;

    public override void refresh()
    {
        if (data is not Monster monster) return;
        _monster = monster;
        face.show(monster);
        leaderIcon.setSkillEffect(monster.leaderEffect);
        if (monster.leaderEffect is { } effect) leaderIcon.setActive(MonsterHelper.checkLeaderAffect(effect.scope));
        // Has to come before updatePrepareData, which in SELECT also shows a mark of 1; in the
        // other order that mark would vanish again.
        showMark(monster.mark >= 2);
        updatePrepareData();
        updateAidData();
    }

    protected override void updateSelect(bool value)
    {
        // In other places updatePrepareData sets the check sign from the monster's own state, and
        // a change of selection must not overwrite it.
        if (_status == MONPLACE.NONE) showCheck(value ? Config.sprite.signMonslotUsing : null);
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater != "status") return;
        _status = (MONPLACE)value;
        if (_monster != null) updatePrepareData();
    }

    public void setInactive(bool value)
    {
        if (button != null) button.inactive = value;
    }

    public void setSiegeCount(int value)
    {
        _siegeCount = value;
        updateCount();
    }

    public void setAidCount(int value)
    {
        _aidCount = value;
        updateCount();
    }

    void updateCount()
    {
        // The aid count goes first: 2 aids and 3 siege uses read "2", 0 and 3 read "+3", and 0 and
        // 0 hide the box.
        countLabel.text = _aidCount >= 1 ? _aidCount.ToString(CultureInfo.InvariantCulture)
            : _siegeCount >= 1 ? "+" + _siegeCount.ToString(CultureInfo.InvariantCulture) : "";
        countObj.active = countLabel.text != "";
    }

    /// <summary>Who has lent it.</summary>
    void updateAidData()
    {
        var aid = _monster!.aidData;
        ownerLabel.node.active = aid != null;
        // Runs before the return below so that a monster without a lender clears the former count.
        // Only a mentor's monster counts: a limit of 3 with 1 used gives 2.
        setAidCount(aid?.type == AID_TYPE.MENTOR ? DBC.inviteConstants.inviteAidDailyUseCount - aid.usedCount : 0);
        if (aid == null) return;
        var colors = Config.color;
        (ownerLabel.text, ownerLabel.color) = aid.type switch
        {
            AID_TYPE.NPC => (DBC.text.npc_rabbit, colors.supportNpc),
            AID_TYPE.MENTOR => (aid.userName, colors.supportInvite),
            AID_TYPE.FRIEND => (aid.userName, colors.supportFriend),
            _ => (aid.userName, colors.supportGuild),
        };
    }

    void showMark(bool seen)
    {
        statusIcon.node.active = seen;
        if (seen) statusIcon.sprite = Config.sprite.getMonsterMarkSmall(_monster!.mark);
    }

    void showCheck(Sprite? sign)
    {
        checkIcon.node.active = sign != null;
        checkIcon.sprite = sign;
    }
}
