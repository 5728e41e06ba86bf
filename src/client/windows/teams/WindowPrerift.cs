using commdef;
using dbc;
using runtime.common;

/// <summary>The team before a boss of the rift. There are more places than monsters, and those in the front line shield the others.</summary>
public sealed class WindowPrerift : FarmWindow
{
    static readonly Vector2[] places = [new(-270, 90), new(-90, 90), new(90, 90), new(270, 90), new(-270, -90), new(-90, -90), new(90, -90), new(270, -90)];

    [Part] Text locationLabel;
    [Part] Button deckBtn;

    RiftTemplate curRift = null!;
    MonsterTemplate bossTemplate = null!;

    protected override BATTLE_TYPE battleType => BATTLE_TYPE.BTL_RIFT;
    protected override SCHOOL school => bossTemplate.school;
    protected override BattlePlace battlePlace => new(BATTLE_SCENE.RIFT) { id = curRift.id };
    protected override bool canRepeat => Runtime.rift.getRecord(curRift.id) is { } record && record.rank >= DBC.riftConstants.repeatUnlockRank;
    protected override Vector2[] placesOf(int size) => places;

    protected override void onAwake()
    {
        base.onAwake();
        bindLeader();
        deckBtn.onClick = () => showDecks(deckBtn, Setting.deckAbyss.getDeck(curRift.id));
    }

    protected override void onOpen()
    {
        openTeam();
        curRift = (RiftTemplate)initParam!;
        bossTemplate = DBC.monsters[curRift.id];
        locationLabel.text = bossTemplate.name;
        leaderLabel.setScene(BATTLE_SCENE.RIFT);
        MonsterHelper.pushUIBattleScene(BATTLE_SCENE.RIFT);
        blocker!.active = false;
        superdropBtn.node.active = Runtime.user.luckycharm > 0;
        curFormation = Setting.rift.getFormation(curRift.id);
        _builder = new(BATTLE_SCENE.RIFT, DBC.riftConstants.battleMonsterMax, MONPLACE.PREPARE, curFormation.monsters.Length);
        openLists();
        createEnemySlots([default], MONPLACE.ENEMY, "boss_slot");
        foreach (var slot in rivalSlots) slot.enemy = curRift.boss;
        updateFormation();
        setLeader(0, curFormation.leaderIndex);
        onTeamChanged();
        initRepeatList();
        updateCurrency();
        updateEnergyTooltip();
        tweenSlots();
        refreshList();
        listenToSlots();
    }

    protected override bool oneOfKind => true;
    protected override bool hasLines => true;

    protected override void saveFormation()
    {
        Runtime.rift.aidInfo = _builder!.aidInfo;
        (curFormation.monsters, curFormation.leaderIndex) = (_builder.getFormation(), leaderOf(0));
        Setting.rift.save();
    }

    protected override void enterBattle() => sys.dispatch(PrepareEvent.ENTER_RIFT, curRift.id, useSuperdrop);
    protected override void enterRepeated() => sys.dispatch(PrepareEvent.REPEAT_RIFT, curRift.id, useSuperdrop);
    protected override void onStrategyClick() => View.open(WINDOW_ID.STRATEGY, curRift.id);
}
