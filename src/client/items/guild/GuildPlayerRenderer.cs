using System.Globalization;
using commdef;
using runtime.guild;
using runtime.gwar;
using runtime.siege;

/// <summary>A member in the wars of the guild: what he has done for it, and what he can still do.</summary>
public sealed class GuildPlayerRenderer : ListItem
{
    [Part] TierStar medal;
    [Part] Text levelLabel, officialLabel, nameLabel, contributionLabel, contriPctLabel, siegeLabel, gwarLabel;
    [Part] Box contributionObj, siegeObj, gwarObj;
    [Part] Button infoBtn, spectateBtn;

    SiegeMember? siege;
    GwarMember? gwar;

    protected override void onAwake() => (infoBtn.onClick, spectateBtn.onClick) = (showTeams, spectate);

    public override void refresh()
    {
        (siege, gwar) = (data as SiegeMember, data as GwarMember);
        siegeObj.active = gwarObj.active = contributionObj.active = false;
        if (siege != null) showSiege(siege);
        else if (gwar != null) showWar(gwar);
    }

    void showSiege(SiegeMember member)
    {
        bool isWar = Runtime.siege?.warInfo != null;
        contributionObj.active = !isWar || member.contribution != null || member.attacker != null;
        siegeObj.active = isWar && member.attacker != null;
        siegeLabel.text = $"{member.attacker?.energy}";
        contributionLabel.text = $"{member.contribution?.point ?? 0}";
        contriPctLabel.text = member.contribution is { additionalPoint: >= 1 and var more } ? $"(+{more})" : "";
        show(member.info, BATTLE_TYPE.BTL_SIEGE);
    }

    void showWar(GwarMember member)
    {
        bool isWar = Runtime.gwar?.situation != null;
        contributionObj.active = !isWar || member.contribution != null || member.attacker != null;
        gwarObj.active = isWar && member.attacker != null;
        gwarLabel.text = $"{member.attacker?.remainChance}/{DBC.gwarConstants.attackChanceMax}";
        contributionLabel.text = $"{member.contribution?.point ?? 0}";
        contriPctLabel.text = $"({strutil.precision((member.contribution?.percent ?? 0) * 100, 1).ToString(CultureInfo.InvariantCulture)}%)";
        infoBtn.node.active = member.defenser != null;
        show(member.info, BATTLE_TYPE.BTL_GUILDWAR);
    }

    void show(GuildMember member, BATTLE_TYPE war)
    {
        medal.setTier(member.arenaTier);
        (levelLabel.text, nameLabel.text) = (strutil.param(DBC.text.lv_n, member.level), member.name);
        officialLabel.text = DBC.getDefname(DEFNAMES.GUILD_OFFICIAL, member.official);
        spectateBtn.node.active = member.curBattle == war;
    }

    void showTeams()
    {
        if (siege != null && Runtime.siege?.getMember(siege.id) is { } besieger) View.open(WINDOW_ID.SIEGEFORMS, besieger);
        if (gwar == null || Runtime.gwar?.getMember(gwar.id) is not { } warrior) return;
        if (warrior.formationCooldown.expired) sys.dispatch(GwarEvent.QUERY_ALLY_FORMATION, warrior.id);
        else View.open(WINDOW_ID.GWARKEEP, warrior);
    }

    void spectate()
    {
        if ((siege?.info ?? gwar?.info) is not { curBattle: not BATTLE_TYPE.BTL_NONE } member) return;
        View.confirm(strutil.param(DBC.text.spectate_n_confirm_dialog, member.name), Handler.make(static (long id) => sys.dispatch(BattleEvent.SPECTATE, id), member.id));
    }
}
