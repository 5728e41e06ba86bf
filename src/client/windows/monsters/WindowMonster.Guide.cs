/*
 * Finds the box that a guide step points at, by its element and, for tabs and rune places, its
 * eleParam1; the result is null for an unknown element, an item not found or a rune card that is
 * hidden.
 */
using dbc;

/// <summary>What the guide can point at.</summary>
public sealed partial class WindowMonster
{
    public override Box? getGuideRect(GuideStep step) => (step.element switch
    {
        GUIDE_ELEMENT.BTN_CLOSE => closeBtn?.node,
        GUIDE_ELEMENT.SLOT_MONSTER => monsterGrid.findItem(GuideManager.curMonster)?.node,
        GUIDE_ELEMENT.BTN_TAB => tabs.getTabBtn(step.eleParam1)?.node,
        GUIDE_ELEMENT.RUNE_PLATE => runeBoard.node,
        GUIDE_ELEMENT.EQUIPPED_RUNE or GUIDE_ELEMENT.RUNE_BOARD_SLOT => runeBoard.getItemAt(step.eleParam1)?.node,
        GUIDE_ELEMENT.RUNE_PANEL when runePanel.visible => runePanel.node,
        GUIDE_ELEMENT.BTN_EQUIP => runePanel.equipBtn.node,
        GUIDE_ELEMENT.BTN_POWER_UP => runePanel.powerupBtn.node,
        GUIDE_ELEMENT.MANAGE_BTN => manageBtn.node,
        _ => null,
    }) as Box;
}
