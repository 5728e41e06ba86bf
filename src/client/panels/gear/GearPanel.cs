/*
 * Holds what the cards of gear have in common: the piece on show, the place it is shown from, the
 * monster that would wear it, and the buttons. show stores a piece and calls the subclass's
 * refresh, for which showState, hideButtons and showButtons are there to be used. fromLocation
 * decides which buttons appear and what equipBtn does. Subclasses supply the actions themselves,
 * while marking and buying are handled here.
 */
using runtime.common;
using runtime.monster;
using runtime.shop;
using static RUNE_LOCATION;

/// <summary>
/// The card of a rune or a relic that the player has touched. It changes nothing itself: its buttons, which depend on where the
/// card is shown and on who wears the piece, ask by events or open windows.
/// </summary>
public abstract class GearPanel : PanelBase
{
    [Part] protected Node monsterObj, btnGroup;
    [Part] protected Image monsterIcon, markIcon;
    [Part] protected Text qualityLabel;
    [Part] protected Button markBtn, shareBtn, subAttrBtn;
    [Part] internal Button equipBtn;
    [Part] Button unequipBtn, sellBtn, replaceBtn, buyBtn;

    /// <summary>Only to be looked at.</summary>
    public bool cantOperate;
    /// <summary>
    /// Read by showState and showButtons, so it must be set before they run.
    /// </summary>
    public RUNE_LOCATION fromLocation;
    /// <summary>Who would put it on.</summary>
    public Monster? _targetMonster;
    public Gear? gear { get; protected set; }
    /// <summary>Goods of a shop, which take the place of what was shown before.</summary>
    protected EventshopDetail? shopData;

    bool _hidden;

    protected override void onAwake()
    {
        markBtn.onClick = openMarks;
        shareBtn.onClick = share;
        subAttrBtn.onClick = changeSubAttrDisplay;
        unequipBtn.onClick = unequip;
        sellBtn.onClick = sell;
        replaceBtn.onClick = replace;
        buyBtn.onClick = buy;
    }

    /// <summary>
    /// cantOperate is read here, so it must be set before the card opens.
    /// </summary>
    protected override void onOpen() => btnGroup.active = !cantOperate;

    protected override void onClose()
    {
        // Without this the next opening would still have the earlier target.
        _targetMonster = null;
        if (Runtime.newbie != null) Runtime.newbie.runeBoardDisplaying = false;
    }

    public void show(Gear piece)
    {
        (shopData, gear) = (null, piece);
        refresh();
    }

    /// <summary>
    /// Forgets both the piece and the goods, but neither hides nor redraws the card.
    /// </summary>
    public void clear() => (shopData, gear) = (null, null);
    public bool isShowing(int? id = null) => visible && gear != null && id == gear.id;

    public abstract void refresh();
    public abstract void changeSubAttrDisplay();
    protected abstract void share();
    protected abstract void equip();
    protected abstract void unequip();
    protected abstract void sell();
    protected abstract void replace();
    /// <summary>In a plan that is not saved.</summary>
    protected abstract void tryOn();
    protected abstract void tryOff();

    void openMarks()
    {
        // A piece with id 0 cannot be marked.
        if (gear is { id: not 0 }) View.open(WINDOW_ID.GEARMARK, gear);
    }

    void buy()
    {
        if (shopData == null) return;
        sys.dispatch(ShopEvent.BUY_ITEM, shopData);
        hide();
    }

    public void setTargetMonster(Monster? monster) => _targetMonster = monster;
    /// <summary>
    /// 0 stands for no target, just as equipMonster is 0 for a piece that nobody wears.
    /// </summary>
    public int targetMonsterId => _targetMonster?.id ?? 0;
    public void disableAnim() => node.get<Animator>()?.motion = null;

    public bool hidden
    {
        get => _hidden;
        set
        {
            _hidden = value;
            // Hiding does not close the card: visible stays as it was, so setting false again
            // brings back a card that is open and leaves a closed one inactive.
            node.active = !_hidden && visible;
        }
    }

    /// <summary>Its mark, and who wears it.</summary>
    protected void showState(Gear piece)
    {
        markBtn.selected = markIcon.node.active = piece.mark > 0;
        markIcon.sprite = Config.sprite.getMonsterMarkSmall(piece.mark);
        // The or joins the three locations into one pattern, so the wearer is required for each of
        // them.
        monsterObj.active = piece.equipMonster != 0 && fromLocation is MANAGE_BEFORE or MANAGE_AFTER or MANAGE_GRID;
        if (monsterObj.active && Runtime.monster.get(piece.equipMonster) is { } monster) monsterIcon.sprite = Atlas.chara?.get(monster.template.display);
    }

    /// <summary>
    /// Must run before showButtons, which sets only the buttons its case names and would leave the
    /// others as the last piece had them. subAttrBtn is not touched.
    /// </summary>
    protected virtual void hideButtons()
    {
        foreach (var button in (Button[])[markBtn, shareBtn, equipBtn, unequipBtn, sellBtn, replaceBtn, buyBtn]) button.node.active = false;
    }

    /// <param name="canEquip">The target could wear it.</param>
    protected void showButtons(Gear piece, bool isOwned, bool canEquip)
    {
        buyBtn.node.active = fromLocation == LOOPEVENT;
        // Goods on offer get the buy button and nothing more; a piece that is not owned gets none
        // of the buttons below.
        if (!isOwned || fromLocation == LOOPEVENT) return;
        bool free = piece.equipMonster == 0, isPlanned = piece.tempEquiped;
        markBtn.node.active = shareBtn.node.active = true;
        switch (fromLocation)
        {
            case NONE:
                // A free piece can be sold, and put on if the target could wear it; a worn one can
                // be taken off or replaced.
                offer(DBC.text.equip, equip, free && canEquip);
                unequipBtn.node.active = replaceBtn.node.active = !free;
                sellBtn.node.active = free;
                break;
            case MANAGE_BEFORE: offer(DBC.text.tmp_equip, tryOn, !isPlanned); break;
            case MANAGE_AFTER: offer(DBC.text.tmp_remove, tryOff, true); break;
            case MANAGE_GRID:
                // The same button tries a piece on or takes it out of the plan, depending on
                // tempEquiped.
                offer(isPlanned ? DBC.text.tmp_remove : DBC.text.tmp_equip, isPlanned ? tryOff : tryOn, canEquip);
                sellBtn.node.active = free && !isPlanned;
                // Only for a piece worn by someone other than the target.
                unequipBtn.node.active = !free && piece.equipMonster != targetMonsterId;
                break;
            case BAG:
                unequipBtn.node.active = !free;
                sellBtn.node.active = free;
                break;
            case LOOT: sellBtn.node.active = free; break;
        }
    }

    /// <summary>
    /// equipBtn serves equip, tryOn and tryOff in turn, so label and action are always set
    /// together. BAG and LOOT do not call this and leave the button as hideButtons set it.
    /// </summary>
    void offer(string label, Callback action, bool shown)
    {
        (equipBtn.label, equipBtn.onClick) = (label, action);
        equipBtn.node.active = shown;
    }
}
