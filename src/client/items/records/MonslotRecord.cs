/*
 * Draws one place in a battle record from several kinds of data: a table id, a full monster, an
 * enemy or a replay monster. Both paths begin at showNobody, which clears what an earlier refresh
 * left, and show then adds picture, school and leader skill. decorate comes afterwards and may
 * hide the leader icon or resize the item.
 */
using dbc;
using runtime.monster;
using runtime.rtawatch;

/// <summary>A monster in the record of a battle; of some only the kind is known, of others nothing.</summary>
public sealed class MonslotRecord : ListItem
{
    const int unknown = -1, highestStar = 6;

    [Part] Image iconImage, borderImage, schoolIcon;
    [Part] LeaderIcon leaderIcon;
    [Part] Box schoolObj, unknownObj, banObj, reserveObj;

    bool hasLeaderSkill;

    public override void refresh()
    {
        switch (data)
        {
            case null: showNobody(); borderImage.node.active = false; break;
            // Zero is an empty place that keeps its border, while null loses the border too. Zero
            // and unknown are caught before the general int, which is looked up in DBC.monsters.
            case 0: showNobody(); break;
            case unknown: showNobody(); unknownObj.active = true; break;
            case int id: show(DBC.monsters[id], DBC.monsters[id].display, leaderOf(id)); break;
            case Monster monster: show(monster.template, monster.display, monster.leaderEffect); break;
            case Enemy enemy: show(DBC.monsters[enemy.template], DBC.monsters[enemy.template].display, null); break;
            case RTAReplayMonster monster:
                // The flags for banned and reserve come after show, which resets both.
                show(monster.template, monster.template.display, monster.isLeader ? leaderOf(monster.templateId) : null);
                (banObj.active, reserveObj.active) = (monster.isBanned, monster.isReserve);
                borderImage.color = monster.isLeader ? Config.color.white : Config.color.whiteTrans;
                break;
        }
    }

    void showNobody()
    {
        iconImage.node.active = schoolObj.active = unknownObj.active = banObj.active = reserveObj.active = hasLeaderSkill = false;
        borderImage.node.active = true;
        leaderIcon.setSkill(null);
    }

    void show(MonsterTemplate template, string display, LeaderEffect? leader)
    {
        showNobody();
        iconImage.node.active = true;
        iconImage.sprite = Atlas.chara?.get(display);
        schoolObj.active = Setting.gameplay.isColorBlind;
        MonsterFace.showTiny(schoolIcon, template.school);
        leaderIcon.setSkillEffect(leader);
        leaderIcon.node.active = hasLeaderSkill = leader != null;
    }

    /// <summary>
    /// The skill is looked up as at six stars, since an id tells nothing of the monster's own; zero
    /// or less means no leader skill.
    /// </summary>
    static LeaderEffect? leaderOf(int templateId) =>
        MonsterHelper.getLeader(templateId, highestStar) is > 0 and var skill ? new(skill, DBC.monsters[templateId].defaultStar, DBC.monsters[templateId].school) : null;

    public override void decorate(string decorater, int value)
    {
        // A mark of 1 can't light the icon of a monster without a leader skill; other values hide
        // it.
        if (decorater == "major") leaderIcon.node.active = value == 1 && hasLeaderSkill;
        if (decorater == "size") rectTransform.sizeDelta = new(value);
    }
}
