/*
 * Holds the slots, the builders and the marks on monsters that team windows share. A window calls
 * openTeam, sets curFormation and _builder (and _team2 for a second team), then updateFormation,
 * which creates the slots, fills them and ends in onTeamChanged. Slots are numbered through both
 * teams, and getTeam turns such a number into a builder and a place. addMonster and removeMonster
 * change slot, mark and builder together but recompute nothing; onTeamChanged does that and has to
 * follow them. closeTeam drops marks, builders and slots.
 */
using module.support;
using runtime.monster;
using setting.battle;

/// <summary>
/// A window on which players put a team together: places on one side, monsters on the other. Taps fill the lowest free place,
/// drags swap places.
/// </summary>
public abstract partial class TeamWindow : WindowBase
{
    protected const float STARTING_DELAY = 1;
    const float slideTime = 0.2f;

    protected static readonly Vector2[] team1positions = [default], team2positions = [new(-100, 0), new(100, 0)], team3positions = [new(-180, 0), default, new(180, 0)],
        team4positions = [new(0, 90), new(-180, 0), new(180, 0), new(0, -90)], team5positions = [new(-180, 90), new(0, 90), new(180, 90), new(-90, -90), new(90, -90)];
    /// <summary>Places by the size of the team.</summary>
    protected static readonly Vector2[][] teamPositions = [[], team1positions, team2positions, team3positions, team4positions, team5positions];

    protected virtual Vector2[] placesOf(int size) => teamPositions[size];

    [Part] protected Box allyContainer;
    /// <summary>Missing where nobody is fought.</summary>
    [Part] protected Box? enemyContainer;
    [Part] protected LeaderLabel leaderLabel;
    /// <summary>Of the second team, where two fight one after the other. Its places follow those of the first.</summary>
    [Part] protected Box? container2;
    [Part] protected LeaderLabel? leader2;
    [Part] protected Box dragger;
    [Part] protected Image dragIcon;
    /// <summary>So that the finger does not hide what it holds.</summary>
    public Vector2 dragOffset = new(0, 30);

    protected TeamBuilder? _builder, _team2;
    protected Formation curFormation;
    protected readonly Dictionary<int, PrepareSlot> mySlots = [];
    protected readonly List<PrepareSlot> rivalSlots = [];
    protected int curSlot = -1;

    /// <summary>
    /// _builder comes first and nulls are skipped, so the position in this sequence matches the
    /// index into leaders.
    /// </summary>
    protected IEnumerable<TeamBuilder> teams => ((TeamBuilder?[])[_builder, _team2]).OfType<TeamBuilder>();
    /// <summary>
    /// All is true for an empty sequence, so without a builder the team counts as full.
    /// </summary>
    protected virtual bool isFull => teams.All(static team => team.isFull);

    (TeamBuilder team, int place) getTeam(int slotIndex) =>
        _team2 != null && slotIndex >= _builder!.length ? (_team2, slotIndex - _builder.length) : (_builder!, slotIndex);

    /// <summary>All lists from which monsters are picked.</summary>
    protected abstract DataListVirtual[] lists { get; }

    /// <summary>Under which a monster remembers whether it is in the team. Windows of different places may lie above each other.</summary>
    protected virtual MONPLACE place => MONPLACE.PREPARE;

    /// <summary>Monsters carry the marks of one team only: of the one that was worked on last.</summary>
    static TeamWindow? marking;

    protected void openTeam()
    {
        marking = this;
        dragger.active = false;
        if (deckPanel != null) deckPanel.visible = false;
        // Replaces the marks of each candidate, so ticks left by another team do not show here;
        // addMonster sets them anew.
        foreach (var monster in candidates()) remember(monster);
        mySlots.Clear();
        rivalSlots.Clear();
        curSlot = -1;
    }

    protected virtual void remember(Monster monster) => monster.prepareData = new();
    protected virtual void forget(Monster monster) => monster.prepareData = null;
    protected virtual void check(Monster monster, bool value) => monster.getPrepareData().isChecked = value;
    protected bool isChecked(Monster monster) => mySlots.Values.Any(slot => slot.ally == monster);

    /// <summary>Another team that was worked on above this one has taken the marks with it.</summary>
    void markAgain()
    {
        marking = this;
        // The slots still know who is in the team, so the marks are rebuilt from them: fresh data
        // first, then the tick, since remember would wipe it.
        foreach (var monster in candidates())
        {
            remember(monster);
            check(monster, isChecked(monster));
        }
        updateListLock();
        refreshList();
    }

    /// <summary>Everybody who may be asked to join.</summary>
    protected virtual IEnumerable<Monster> candidates() => Runtime.monster.bag;

    protected void listenToSlots()
    {
        sys.listen(PrepareEvent.CHECK_ENEMY, onCheckEnemy);
        sys.listen(PrepareEvent.CHECK_HEROIC_ENEMY, onShowHeroicEnemy);
        sys.listen(PrepareEvent.CHECK_BATTLE_MONSTER, onCheckAlly);
        sys.listen(PrepareEvent.CHECK_RIVAL, onCheckRival);
        sys.listen(PrepareEvent.UNSELECT_ALLY, onTapAlly);
        sys.listen(PrepareEvent.DRAG_ALLY, onDragAlly);
        sys.listen(PrepareEvent.DROP_ALLY, onDropAlly);
    }

    protected void updateFormation()
    {
        int count = curFormation.monsters.Length;
        // Place 0 leads until told otherwise, so a window with a saved leader calls setLeader
        // after this method.
        leaders[0] = leaders[1] = 0;
        for (int i = 0; i < count; i++)
        {
            // With two teams of 4, slot 5 gives place 1. That differs from 5, so the slot goes
            // into container2, at the second position for a team of 4. A slot of the first team
            // keeps its own number.
            int at = getTeam(i).place;
            if (createSlot(at == i ? allyContainer : container2!, placesOf(_team2 == null ? count : _team2.length)[at], i, place) is not { } slot) continue;
            slot.setLeader(at == 0);
            mySlots[i] = slot;
        }
        // Filling waits until the slots exist, because addMonster returns silently when its slot
        // is missing. An id that is not in the bag leaves its place empty.
        for (int i = 0; i < count; i++)
            if (Runtime.monster.bag.get(curFormation.monsters[i]) is { } monster && !hasTwin(monster)) addMonster(monster, i, false);
        onTeamChanged();
    }

    protected static PrepareSlot? createSlot(Box container, Vector2 at, int index, MONPLACE place, string look = "prepare_slot")
    {
        if (PrefabHelper.inst("renderer", look, container)?.get<PrepareSlot>() is not { } slot) return null;
        (slot.place, slot.slot) = (place, index);
        ((Box)slot.node).anchored = at;
        // Tall ones reach up to the name of who stands above them, so that name is drawn later.
        slot.node.index = container.children.Count(other => other != slot.node && other is Box box && box.anchored.Y <= at.Y);
        slot.refresh();
        return slot;
    }

    protected void createEnemySlots(Vector2[] positions, MONPLACE place = MONPLACE.NONE, string look = "prepare_slot")
    {
        for (int i = 0; i < positions.Length; i++)
            if (createSlot(enemyContainer!, positions[i], i, place, look) is { } slot) rivalSlots.Add(slot);
    }

    /// <summary>The team comes apart out of its middle.</summary>
    protected void tweenSlots()
    {
        var slots = mySlots.Values.Where(static slot => slot.node is Box).ToArray();
        // The final places are noted before show moves anything, since show overwrites anchored.
        // At a share of 0.5 a slot meant for x = -180 stands at -90.
        var places = Array.ConvertAll(slots, static slot => ((Box)slot.node).anchored);
        void show(float share)
        {
            foreach (var (slot, place) in slots.Zip(places).Where(static pair => pair.First.alive))
            {
                (slot.node.get<Fader>() ?? slot.node.add<Fader>()).alpha = share;
                ((Box)slot.node).anchored = place * share;
            }
        }
        show(0);
        Tween.run(0, 1, slideTime, Ease.easeOutQuad, value =>
        {
            // closeTeam empties mySlots, and from then on the running tween leaves the slots
            // alone; the alive check in show passes over destroyed ones.
            if (mySlots.Count >= slots.Length) show(value);
        });
    }

    protected void addMonster(Monster monster, int slotIndex, bool withAnimation)
    {
        if (!mySlots.TryGetValue(slotIndex, out var slot)) return;
        // Whoever stood here leaves first. If it is the same monster, leave clears its tick and
        // membership and the lines below set both again, so the order matters.
        if (slot.ally is { } before) leave(before);
        slot.ally = monster;
        if (withAnimation) slot.button?.setTrigger(Trigger.Pop);
        slot.refresh();
        check(monster, true);
        var (team, place) = getTeam(slotIndex);
        team.addMember(monster, place);
    }

    void leave(Monster monster)
    {
        foreach (var team in teams) team.removeMember(monster);
        check(monster, false);
    }

    protected void removeMonster(Monster monster)
    {
        if (mySlots.Values.FirstOrDefault(slot => slot.ally == monster) is not { } found) return;
        leave(monster);
        found.ally = null;
        found.refresh();
    }

    protected void removeAll()
    {
        foreach (var ally in mySlots.Values.Select(static slot => slot.ally).OfType<Monster>().ToArray()) removeMonster(ally);
    }

    protected virtual void onTeamChanged()
    {
        if (_builder == null) return;
        // Order counts: vacant leaders are dropped before the builders update, and the next slot
        // and the leader labels are read after it. The event goes last, when locks and figures are
        // current.
        dropAbsentLeaders();
        foreach (var team in teams) team.update();
        // A full team blinks nowhere. Otherwise the first team's free place goes before the
        // second's: with a full first team of 4 and a second whose curSlot is 1, slot 5 is next.
        setCurSlot(isFull ? -1 : nextSlot);
        leaderLabel.setLeader(_builder.leader);
        leader2?.setLeader(_team2?.leader);
        // A window whose marks were taken over by another must not write its locks onto them;
        // markAgain makes up for it later.
        if (marking == this) updateListLock();
        showFigures();
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }

    /// <summary>Who comes next stands here.</summary>
    protected virtual int nextSlot => _builder!.curSlot != -1 || _team2 is not { curSlot: not -1 } ? _builder!.curSlot : _builder!.length + _team2.curSlot;

    /// <summary>What the window tells about the team beside its leader.</summary>
    protected virtual void showFigures() { }

    protected virtual void updateListLock()
    {
        if (_builder == null) return;
        foreach (var monster in Runtime.monster.bag)
            if (monster.prepareData != null) monster.prepareData.isNotavailable = isFull;
    }

    public void refreshList()
    {
        foreach (var slot in mySlots.Values.Concat(rivalSlots)) slot.refresh();
        foreach (var list in lists)
        {
            list.refresh();
            list.decorateAll("status", (int)place);
        }
    }

    void setCurSlot(int slot)
    {
        if (mySlots.TryGetValue(curSlot, out var before)) before.blink(false);
        curSlot = slot;
        if (mySlots.TryGetValue(slot, out var now)) now.blink(true);
    }

    public void updateMonster(Monster monster)
    {
        foreach (var list in lists) list.update(monster);
        if (teams.Any(team => team.contains(monster))) onTeamChanged();
    }

    protected void closeTeam()
    {
        foreach (var monster in candidates()) forget(monster);
        foreach (var team in teams) team.dispose();
        _builder = _team2 = null;
        mySlots.Clear();
        rivalSlots.Clear();
        // Two of the containers may be missing. The children are copied first because destroying
        // one can change the collection being walked.
        foreach (var container in (Box?[])[allyContainer, container2, enemyContainer])
            foreach (var child in container?.children.ToArray() ?? []) child.destroy();
    }
}
