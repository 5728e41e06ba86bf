/*
 * Shows the relics a monster wears and their merged affixes; the card, the window of choice and
 * the marks are handled by GearPage. refresh lets the base update the card, then shows either the
 * star limit or the board, and with the board either the affixes or the note that there are none.
 */
using commdef;
using runtime.monster;
using runtime.relic;

/// <summary>The two places for relics, and what their affixes come to. Only monsters with enough stars wear any.</summary>
public sealed class RelicPage() : GearPage<RELIC_SLOT>(WINDOW_ID.RELICEQUIP)
{
    [Part] DataListVirtual relicBoard;
    [Part] DataList affixList;
    [Part] ScrollView affixScroll;
    [Part] Node relicLimit, noAffix;
    [Part] Button manageRelicBtn, relicHelpBtn;

    PanelRelic relicPanel = null!;

    protected override GearPanel card => relicPanel;
    protected override DataListVirtual board => relicBoard;
    protected override Button management => manageRelicBtn;
    protected override RELIC_SLOT slotAt(int row) => RelicEquipslot.places[row];
    protected override void turnChoice(RELIC_SLOT slot) => sys.dispatch(RelicEvent.SELECT_SLOT, slot);

    protected override void bind()
    {
        // The panel must exist before base.bind, which already sets a handler on it through card.
        relicPanel = createCard<PanelRelic>("panel_relic", window.gearPlace);
        base.bind();
        relicHelpBtn.onClick = explainRelics;
    }

    static void explainRelics() => explain(DBC.clientConstants.relicHelpId);

    protected override void openManagement()
    {
        // Static, so it has to be set before the base opens the management window.
        WindowManage.defaultRelic = curMonster != null;
        base.openManagement();
    }

    public override void refresh()
    {
        base.refresh();
        var monster = curMonster!;
        bool allowed = monster.star >= DBC.relicConstants.equipRequireStar;
        relicLimit.active = !allowed;
        relicBoard.node.active = allowed;
        // Both are switched off first, so a monster with too few stars shows neither.
        affixScroll.node.active = noAffix.active = false;
        if (!allowed) return;
        // A row is an index into places. A place without a relic gives null, an empty cell.
        relicBoard.fill([.. RelicEquipslot.places.Select(monster.relics.GetValueOrDefault)]);
        foreach (var (index, item) in relicBoard.items)
        {
            var cell = (RelicEquipslot)item;
            cell.setHasPlus(window.isOwn && cell.data == null && fits(monster, RelicEquipslot.places[index]));
        }
        affixList.fill(RelicHelper.mergeAffixes(monster.relics, true));
        affixScroll.position = Vector2.One;
        bool hasAffixes = affixList.datas.Count > 0;
        affixScroll.node.active = hasAffixes;
        noAffix.active = !hasAffixes;
    }

    /// <summary>
    /// The school place asks the bag for a relic of the monster's school, the other for one
    /// matching any of its tags. A monster without tags therefore never gets a plus there.
    /// </summary>
    static bool fits(Monster monster, RELIC_SLOT slot) => slot == RELIC_SLOT.RLS_SCHOOL
        ? Runtime.relic.bag.hasRelic(monster.template.school) : monster.template.tags.Any(Runtime.relic.bag.hasRelic);
}
