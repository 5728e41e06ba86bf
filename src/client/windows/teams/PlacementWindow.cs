/*
 * Lets the player place a defending team, with a second one where the window has a container for
 * it. onOpen sets the scene, creates the builders, fills the list and then places savedTeam
 * through updateFormation; onClose takes the team and the pushed scene away again. The state of
 * each monster is kept in placementData, which remember creates and forget clears, apart from the
 * prepareData of the battle windows. Subclasses decide in complete and test what becomes of the
 * team.
 */
using dbc;
using runtime.monster;

/// <summary>
/// Where the player says who defends for him while he is away. Each contest has a window of its own, which knows the places, the
/// saved team, and to whom the new one goes.
/// </summary>
public abstract class PlacementWindow : TeamWindow, IGuideAnswers
{
    /// <summary>
    /// Four places in one row, 180 apart and centred on 0; other sizes take the layout of the base
    /// class.
    /// </summary>
    static readonly Vector2[] rowPositions = [new(-270, 0), new(-90, 0), new(90, 0), new(270, 0)];

    [Part] DataListVirtual monsterList;
    [Part] Button completeBtn, testBtn, reserveBtn, aidBtn;

    protected abstract BATTLE_SCENE scene { get; }
    /// <summary>Ids by place, those of a second team after those of the first.</summary>
    protected abstract int[] savedTeam { get; }
    protected abstract void complete();
    protected abstract void test();

    protected virtual bool hasAI => false;
    /// <summary>Whoever defends elsewhere in the same contest is not listed.</summary>
    protected virtual bool isListed(Monster monster) => true;
    /// <summary>The order in which they are shown.</summary>
    protected virtual int rank(Monster monster) => 0;

    protected override DataListVirtual[] lists => [monsterList];
    protected override MONPLACE place => MONPLACE.PLACEMENT;
    protected override Vector2[] placesOf(int size) => size == rowPositions.Length ? rowPositions : base.placesOf(size);
    protected override void remember(Monster monster) => monster.placementData = new() { hasAI = hasAI };
    protected override void forget(Monster monster) => monster.placementData = null;
    protected override void check(Monster monster, bool value) => monster.getPlacementData().isChecked = value;

    protected override void onAwake()
    {
        base.onAwake();
        bindList(monsterList, onBagMonsterClicked);
        // complete is called without a check because showFigures disables the button while a team
        // is empty; testBtn stays enabled and so goes through ifReady.
        completeBtn.onClick = complete;
        completeBtn.onDisableClick = explainEmpty;
        testBtn.onClick = () => ifReady(test);
        reserveBtn.onClick = onReserveClick;
        aidBtn.onClick = static () => View.prompt(DBC.text.formation_noaid_dialog);
    }

    protected override void onOpen()
    {
        openTeam();
        leaderLabel.setScene(scene);
        leader2?.setScene(scene);
        // Has to be matched by the pop in onClose.
        MonsterHelper.pushUIBattleScene(scene);
        int count = BattleHelper.getMonsterMax(scene);
        // The builders must exist before updateFormation puts the saved monsters into their
        // places.
        _builder = new(scene, count, place);
        if (container2 != null) _team2 = new(scene, count, place);
        // OrderBy keeps equal ranks in their old order, so with the default rank of 0 the main
        // list appears unchanged.
        monsterList.fill(Runtime.monster.getMainList().Where(isListed).OrderBy(rank).ToList());
        curFormation = new() { monsters = savedTeam };
        updateFormation();
        listenToSlots();
    }

    protected override void onClose()
    {
        closeTeam();
        MonsterHelper.popUIBattleScene();
    }

    /// <summary>
    /// All is true for no teams at all, hence the Any before it: nothing is ready until a team
    /// exists and each one has somebody.
    /// </summary>
    bool isReady => teams.Any() && teams.All(static team => !team.isEmpty);

    protected override void showFigures() => completeBtn.disabled = !isReady;

    protected override void updateListLock()
    {
        // Monsters without placementData are not part of this choice and are left alone.
        foreach (var monster in Runtime.monster.bag)
            if (monster.placementData is { } choice) choice.isNotavailable = isFull || refusal(monster) != null;
    }

    static void explainEmpty() => View.prompt(DBC.text.formation_empty_dialog);

    protected void ifReady(Action next)
    {
        if (isReady) next();
        else explainEmpty();
    }

    void onReserveClick() => openPicker(DBC.text.reserve_monsters, Runtime.monster.getReserveList().FindAll(isListed), onBagMonsterClicked);

    /// <summary>It goes to the server, which remembers it.</summary>
    protected override void saveFormation() { }

    public bool monsterInSlot(int templateId) => _builder?.contains(templateId) == true;
    public int defenseCount => _builder?.getCount() ?? 0;
    /// <summary>
    /// Reads what showFigures last set on completeBtn, so it is true while no team is empty.
    /// </summary>
    public bool formationModified => !completeBtn.disabled;

    /// <summary>
    /// For SLOT_MONSTER eleParam1 is a template id that is looked up in the list, for SLOT_INDEX it
    /// is the row itself. The result is null for an element that is not known here.
    /// </summary>
    public override Box? getGuideRect(GuideStep step) => (step.element switch
    {
        GUIDE_ELEMENT.BTN_CLOSE => closeBtn?.node,
        GUIDE_ELEMENT.BTN_OK => completeBtn.node,
        GUIDE_ELEMENT.SLOT_MONSTER =>
            monsterList.getItemAt(monsterList.datas!.ToList().FindIndex(data => data is Monster monster && monster.templateId == step.eleParam1))?.node,
        GUIDE_ELEMENT.SLOT_INDEX => monsterList.getItemAt(step.eleParam1)?.node,
        _ => null,
    }) as Box;
}
