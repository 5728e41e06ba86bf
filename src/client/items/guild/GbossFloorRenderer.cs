using commdef;
using pb_guildboss;
using runtime.guildboss;
using runtime.user;

/// <summary>A boss of this week in its den: how much of it is left, and what the player has done about it.</summary>
public sealed class GbossFloorRenderer : ListItem
{
    [Part] Image iconImage, denImage;
    [Part] Button avatarBtn, startBtn, testBtn, infoBtn;
    [Part] Text killLabel, nameLabel, myDamageLabel, remainHpLabel, pctLabel;
    [Part] Progresser hpBar, damageBar;
    [Part] ItemCell rewardItem;

    GuildbossData? boss;

    protected override void onAwake()
    {
        startBtn.onClick = testBtn.onClick = onStartClick;
        avatarBtn.onClick = onAvatarClick;
        infoBtn.onClick = () => sys.dispatch(GbossEvent.QUERY_SUMMARY, boss!.id);
        rewardItem.button?.onClick = () => View.open(WINDOW_ID.ITEMHELP, rewardItem.data);
    }

    void onAvatarClick() => View.open(WINDOW_ID.MONSTER_ENEMY, DBC.guildbossEnemies.GetValueOrDefault(boss!.id));
    void onStartClick() => View.open(WINDOW_ID.PREGBOSS, boss);

    public override void refresh()
    {
        boss = data as GuildbossData;
        if (boss == null) return;
        bool isWar = Runtime.gboss is { phase: GLOBAL_PHASE.GP_WAR };
        (startBtn.node.active, testBtn.node.active) = (isWar, !isWar);
        (denImage.sprite, iconImage.sprite) = (GbossArt.den(boss.monster), GbossArt.whole(boss.monster));
        nameLabel.text = boss.monster.name;
        (float left, bool isFelled) = (GbossArt.part(boss.remainHp, boss.totalHP), boss.remainHp == 0);
        hpBar.update(left);
        pctLabel.text = GbossArt.percent(left);
        remainHpLabel.text = strutil.param(DBC.text.labelled, DBC.getDefname(DEFNAMES.RUNE_ATTR_NAME, RUNE_ATTR.RA_HP_VALUE), strutil.grouped(boss.remainHp));
        (killLabel.node.active, iconImage.color) = (isFelled, isFelled ? Config.color.grey : Config.color.white);
        showDamage(boss.myDamage, DBC.guildbossConstants.rewardDamage);
        var rules = DBC.guildbossConstants;
        rewardItem.data = new UserItem { type = USER_ITEM_TYPE.SCROLL, param = isFelled ? rules.tallyKillScrollId : rules.tallyNokillScrollId, count = rules.tallyScrollCount };
        rewardItem.refresh();
    }

    /// <summary>Whoever has done enough gets a share when the week ends.</summary>
    void showDamage(int damage, int needed)
    {
        myDamageLabel.text = $"{strutil.warp(strutil.grouped(damage), damage < needed ? Config.color.red : Config.color.black)} /{strutil.shorten(needed, Setting.device.languageWestern)}";
        damageBar.update(GbossArt.part(damage, needed));
    }
}
