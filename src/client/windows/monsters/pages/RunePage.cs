/*
 * Shows the runes a monster wears and the sets they make, and tells the guide where to find its
 * targets on the page. The card and the window of choice are handled by GearPage; this class
 * supplies the panel, the board and the order of places. Selecting or filling a place also
 * refreshes the guide.
 */
using commdef;
using dbc;
using runtime.rune;

/// <summary>The six places for runes, and what sets they make.</summary>
public sealed class RunePage() : GearPage<RUNE_SLOT>(WINDOW_ID.RUNEEQUIP)
{
    /// <summary>
    /// Leaves out the first entry of slotOrders. Row n of the board stands for runeSlots[n] in
    /// slotAt as in refresh, so both must use this array.
    /// </summary>
    static readonly RUNE_SLOT[] runeSlots = [.. RuneHelper.slotOrders.Skip(1)];

    [Part] DataListVirtual runeBoard;
    [Part] Text setLabel;
    [Part] Node noSet;
    [Part] Button setBtn, manageBtn, runeHelpBtn;

    PanelRune runePanel = null!;

    /// <summary>
    /// Turns true when the card is first shown and is never set back, not even when the window
    /// closes.
    /// </summary>
    public bool runeDetailWasOpened { get; private set; }

    protected override GearPanel card => runePanel;
    protected override DataListVirtual board => runeBoard;
    protected override Button management => manageBtn;
    protected override RUNE_SLOT slotAt(int row) => runeSlots[row];
    protected override void turnChoice(RUNE_SLOT slot) => sys.dispatch(RuneEvent.SELECT_SLOT, slot);

    protected override void bind()
    {
        // Comes before base.bind, which reaches the panel through card and would find null.
        runePanel = createCard<PanelRune>("panel_rune", window.gearPlace);
        base.bind();
        runePanel.onPanelShow = noteRuneDetail;
        runeHelpBtn.onClick = explainRunes;
    }

    void noteRuneDetail() => runeDetailWasOpened = true;
    static void explainRunes() => explain(DBC.clientConstants.runeSetHelpId);

    public override void refresh()
    {
        base.refresh();
        var runes = curMonster!.runes;
        runeBoard.fill([.. runeSlots.Select(runes.GetValueOrDefault)]);
        foreach (var (index, item) in runeBoard.items)
        {
            var cell = (RuneEquipslot)item;
            // Set before the line below, which asks the bag for runes of just this slot. The plus
            // appears only on an empty place of the player's own monster.
            cell.slot = runeSlots[index];
            cell.setHasPlus(window.isOwn && cell.data == null && Runtime.rune.bag.getBySlot(cell.slot).Count > 0);
        }
        showSets(RuneHelper.getRuneSets(runes));
    }

    void showSets(RuneTemplate[] sets)
    {
        setLabel.text = string.Join("   ", sets.Select(static set => set.name));
        setBtn.node.active = sets.Length > 0;
        noSet.active = sets.Length == 0;
        // Without a set the tooltip is removed, so none stays from the monster shown before.
        setBtn.tooltip = sets.Length == 0 ? null : new()
        {
            position = TOOLTIP_POSITION.TOP,
            text = string.Join("\n", sets.Select(static set => $"{set.name} : {strutil.param(set.description, set.setAttr.value1, set.setAttr.value2)}")),
        };
    }

    protected override void onSelect(int row)
    {
        base.onSelect(row);
        // The base may have shown or hidden the card or opened the choice, which changes what
        // getGuideRect can find.
        GuideManager.refresh();
    }

    public override void fill(RUNE_SLOT slot)
    {
        base.fill(slot);
        GuideManager.refresh();
    }

    /// <summary>
    /// RUNE_PANEL is matched only while the panel is visible; hidden, it falls through to null. The
    /// row of a rune cell comes from the step's first parameter.
    /// </summary>
    public Node? getGuideRect(GuideStep step) => step.element switch
    {
        GUIDE_ELEMENT.RUNE_PLATE => runeBoard.node,
        GUIDE_ELEMENT.EQUIPPED_RUNE or GUIDE_ELEMENT.RUNE_BOARD_SLOT => runeBoard.getItemAt(step.eleParam1)?.node,
        GUIDE_ELEMENT.RUNE_PANEL when runePanel.visible => runePanel.node,
        GUIDE_ELEMENT.BTN_EQUIP => runePanel.equipBtn.node,
        GUIDE_ELEMENT.BTN_POWER_UP => runePanel.powerupBtn.node,
        GUIDE_ELEMENT.MANAGE_BTN => manageBtn.node,
        _ => null,
    };
}
