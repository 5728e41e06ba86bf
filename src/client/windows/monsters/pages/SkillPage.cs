/*
 * Lists the skills and the leader effect of the current monster and shows the details of the
 * chosen row. A click reaches showSkill through onSelect; refresh refills the list, sets the
 * selection muted and then calls showSkill itself. Both kinds of row share the same texts and
 * button, so each branch has to set them all, or something of the row before would remain.
 */
using commdef;
using runtime.monster;

/// <summary>What the monster can do.</summary>
public sealed class SkillPage : MonsterPage
{
    [Part] DataListVirtual skillList;
    [Part] Text skillName, skillDescription, skillLevels;
    [Part] Button effectBtn;

    protected override void bind() => skillList.onSelect = showSkill;

    /// <summary>The same place stays chosen while the player leafs through his monsters.</summary>
    public override void refresh()
    {
        skillList.fill([.. curMonster!.getSkillAndLeader()]);
        // An index of 5 with three rows becomes 2, and -1 becomes 0. The inner Max keeps the upper
        // bound at 0 for an empty list, because Clamp throws when the upper bound is below the
        // lower.
        int chosen = Math.Clamp(skillList.selectedIndex, 0, Math.Max(0, skillList.length - 1));
        skillList.setSelectIndexMute(chosen);
        showSkill(chosen);
    }

    void showSkill(int row)
    {
        // A row outside the list gives null, which matches neither case, so nothing is redrawn.
        switch (skillList.datas!.ElementAtOrDefault(row))
        {
            case Skill skill: show(skill); break;
            case LeaderEffect leader:
                skillName.text = DBC.text.leader_skill;
                skillDescription.text = leader.description;
                skillLevels.text = "";
                effectBtn.node.active = false;
                break;
        }
    }

    void show(Skill skill)
    {
        skillName.text = skill.template.uiName;
        skillDescription.text = strutil.format(skill.cooldownDesc == "" ? skill.description : $"{skill.description}\n[{skill.flatCooldownDesc}]");
        skillLevels.text = string.Join("\n", levelsOf(skill));
        var buffs = MonsterHelper.explainBuffs(skill.template);
        effectBtn.node.active = buffs.Length > 0;
        effectBtn.tooltip = new() { position = TOOLTIP_POSITION.LEFT, items = buffs };
    }

    /// <summary>What each level adds; those that it has not reached are grey.</summary>
    static IEnumerable<string> levelsOf(Skill skill)
    {
        foreach (var fix in skill.template.levelFixes)
        {
            // The first SLE_NONE ends the list: entries after it are not read.
            if (fix.type == SPELL_LEVELUP_EFFECT.SLE_NONE) break;
            string gain = strutil.param(DBC.getDefname(DEFNAMES.SKILL_LEVELUP_EFFECT, fix.type), DBC.skillLevelups[fix.type].param);
            // A skill of level 3 shows the gain of level 3 in white and that of level 4 in grey.
            yield return strutil.warp($"{strutil.param(DBC.text.lv_n, fix.level)} {gain}", skill.level < fix.level ? COLOR.GREY : COLOR.WHITE);
        }
        if (skill.awakenId > 0) yield return strutil.warp($"{DBC.text.star_6} {strutil.strip(DBC.skills[skill.awakenId].awakenDescription)}", COLOR.GREY);
    }
}
