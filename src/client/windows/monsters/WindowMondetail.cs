using runtime.chat;
using runtime.monster;

/// <summary>
/// Everything about one monster, from wherever somebody looks at it: what it can do, what it wears and what it has learned. Its owner
/// also tells it here how to fight by itself, if it is about to.
/// </summary>
public sealed partial class WindowMondetail : WindowBase
{
    const int ordersTab = 2;

    [Part] AreaTab tabArea;
    [Part] Node content, strengthPage, talentPage, ordersPage, costObj, aidBlocker;
    [Part] Button runeBtn;
    [Part] ToggleButton stanceBtn;
    [Part] Image stanceNormalImage, stanceSpecialImage;

    Monster? _monster;
    MONPLACE _place;
    bool isMyMonster, hasAI;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.tabObjects = [strengthPage, talentPage, ordersPage];
        tabArea.onChange = onTabChange;
        (runeBtn.onClick, stanceBtn.onClick) = (openManagement, switchStance);
        bindSheet();
        bindOrders();
    }

    protected override void onOpen()
    {
        BaseTooltip.enableSubTooltip = true;
        hidePanels();
        (_monster, _place) = initParam switch
        {
            Monster monster => (monster, MONPLACE.NONE),
            SharedMonster shared => (shared.monster, MONPLACE.NONE),
            PlacedMonster placed => (placed.monster, placed.place),
            _ => (null, MONPLACE.NONE),
        };
        content.active = _monster != null;
        if (_monster is not { } shown) return;
        isMyMonster = shown.id > 0;
        bool isPlaced = shown.prepareData != null || shown.placementData != null;
        hasAI = shown.aiInited && (shown.prepareData != null || shown.placementData is { hasAI: true })
            && (isMyMonster || shown.aidData != null || shown.trainData is { hasCustomAI: true });
        tabArea.hideIndexes(hasAI ? [] : [ordersTab]);
        costObj.active = shown.aidData == null;
        aiCostObj.active = shown.aidData == null;
        aidBlocker.active = shown.aidData != null;
        runeBtn.node.active = isMyMonster && isPlaced && !View.isOpen(WINDOW_ID.PRERTA) && !View.isOpen(WINDOW_ID.MANAGE);
        stanceBtn.selected = shown.stance > 0;
        setMonster(shown);
        showTalents(shown);
        if (hasAI)
        {
            shown.aiActiveTemp = shown.aiActive;
            setMonsterAI();
        }
        tabArea.selectIndex = 0;
        // The finger that has opened it may still be down.
        EventTriggerListener.blockDragOnce();
        sys.listen(MonsterEvent.SKILL_PRIORITY_CHANGE, onPriorityChange);
        sys.listen(MonsterEvent.SKILL_SITUATION_CHANGE, onSituationChange);
        sys.listen(MonsterEvent.TALENT_SELECT, onTalentSelect);
    }

    protected override void onClose()
    {
        _monster?.setStance(0);
        _monster = null;
        stanceBtn.selected = BaseTooltip.enableSubTooltip = false;
        View.hidePopui();
        EventTriggerListener.unblockDrag();
    }

    public void update(Monster monster)
    {
        if (isMyMonster && monster == _monster) setMonster(monster);
    }

    void onTabChange(int tab)
    {
        if (runePanel.visible) runePanel.hide();
        if (relicPanel.visible) relicPanel.hide();
        talentPanel.visible = false;
    }

    void openManagement()
    {
        var monster = _monster;
        close();
        View.open(WINDOW_ID.MANAGE, monster);
    }

    void switchStance()
    {
        if (_monster is not { } monster) return;
        monster.setStance(stanceBtn.selected ? monster.template.stance!.stance : 0);
        setMonster(monster);
        if (hasAI) setMonsterAI();
    }
}
