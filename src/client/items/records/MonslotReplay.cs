/*
 * Draws a small monster from a replay entry or a bare id; the leader, reserve and ban marks can
 * also be set from outside, and the next refresh overwrites them.
 */
using runtime.rtawatch;

/// <summary>A monster in the list of replays.</summary>
public sealed class MonslotReplay : ListItem
{
    [Part] Image iconImage, schoolIcon;
    [Part] LeaderIcon leaderIcon;
    [Part] Box schoolObj, reserveObj, banObj;

    public override void refresh()
    {
        var monster = data as RTAReplayMonster;
        // An id missing from the table gives null, as does other data, and the picture and school
        // are then hidden.
        var template = monster?.template ?? (data is int id ? DBC.monsters.GetValueOrDefault(id) : null);
        iconImage.node.active = template != null;
        schoolObj.active = template != null && Setting.gameplay.isColorBlind;
        if (template != null)
        {
            iconImage.sprite = Atlas.chara?.get(template.display);
            MonsterFace.showTiny(schoolIcon, template.school);
        }
        // With no monster the comparison is false, so the skill is cleared.
        leaderIcon.setSkill(monster?.template.leaderSkill >= 1 ? DBC.skillLeaders[monster.template.leaderSkill] : null);
        setLeader(monster?.isLeader == true);
        setReserve(monster?.isReserve == true);
        setIsBanned(monster?.isBanned == true);
    }

    public void setLeader(bool value) => leaderIcon.node.active = value;
    public void setReserve(bool value) => reserveObj.active = value;
    public void setIsBanned(bool value) => banObj.active = value;
}
