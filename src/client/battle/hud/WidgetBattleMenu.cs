/*
 * Lets the player leave the running battle and choose the targets and the ally that automatic play
 * should favor. onAwake binds the buttons and listens for ORDER_CHANGE; init then shows what the
 * battle type allows and, unless the battle is watched, fills the order buttons and loads the
 * tactic into _curTactic. A changed order or ally is written to that copy and sent by an event
 * chosen by battle type. The battle is read from Runtime.battle on each use, so it must be in
 * place before init or open entries are used.
 */
using commdef;
using dbc;
using runtime.battle;

/// <summary>The menu of the held battle: leave it, and say how automatic play should fight.</summary>
[Templated]
public sealed partial class WidgetBattleMenu : Component
{
    [Part] ToggleButton tacticBtn, towerBtn, allyBtn, minibossBtn, bigbossBtn;
    [Part] Button abandonBtn, stopRepeatBtn, towerAutoBtn, towerManualBtn;
    [Part] DataListVirtual allyList;
    [Part] Node bossMenu, towerMenu, minibossMenu, bigbossMenu, simplebossMenu;
    /// <summary>
    /// miniOrderBtns and orderBtns serve the battles with two orders, simpleOrderBtns the others.
    /// The last two both stand for the final order.
    /// </summary>
    [Part] AtkOrderBtn[] miniOrderBtns, orderBtns, simpleOrderBtns;

    [Part] Image bgImage;

    /// <summary>While the battle waits for the player, and where it goes on.</summary>
    public Color pauseBgColor = Color.white, playBgColor = Color.white;

    AttackOrder? tacticTemplate;
    /// <summary>
    /// Null when the battle type has no tactic here or none was found. Then order changes are
    /// ignored and the ally's focus goes to Setting.focus.
    /// </summary>
    AutoTactic? _curTactic;

    static Data battle => Runtime.battle;
    static BATTLE_TYPE type => battle.info.battleType;
    static bool hasTowerRepeat => Runtime.tower?.repeatInfo != null;
    static bool hasRepeat => Runtime.continuous is { isForegroundRunning: true };
    /// <summary>These ask for the order of the stage before the last too.</summary>
    static bool hasTwoOrders => type is BATTLE_TYPE.BTL_DUNGEON or BATTLE_TYPE.BTL_RELIGEON;

    protected override void onAwake()
    {
        tacticBtn.onClick = () => openEntry(tacticBtn);
        towerBtn.onClick = () => openEntry(towerBtn);
        allyBtn.onClick = () => openEntry(allyBtn);
        minibossBtn.onClick = () => openOrders(minibossBtn, bigbossBtn);
        bigbossBtn.onClick = () => openOrders(bigbossBtn, minibossBtn);
        towerAutoBtn.onClick = () => setFinalManual(false);
        towerManualBtn.onClick = () => setFinalManual(true);
        abandonBtn.onClick = onAbandonClick;
        stopRepeatBtn.onClick = onStopRepeatClick;
        allyList.type = LIST_SELECT_TYPE.ONE_CHECK;
        allyList.onSelect = index => setAllyFocus((int)allyList.datas![index]!);
        allyList.onUnselect = _ =>
        {
            // Focus is cleared with 0 only when nothing remains selected, so an unselect that
            // belongs to a move to another ally does not wipe the new focus.
            if (allyList.selectedIndex < 0) setAllyFocus(0);
        };
        sys.listen(BattleEvent.ORDER_CHANGE, onOrderChange);
    }

    protected override void onRemoved() => sys.unlistenOf(this);

    public void init()
    {
        bgImage.color = battle.canPause() ? pauseBgColor : playBgColor;
        (tacticBtn.node.active, towerBtn.node.active, allyBtn.node.active) = battle.isWatch ? (false, false, false)
            : (BattleHelper.isEnemyFocusBattle(), type == BATTLE_TYPE.BTL_TOWER && !hasTowerRepeat, BattleHelper.isAllyFocusBattle());
        hideList();
        if (!battle.isWatch) fillOrders();
        // A continuous run is asked first: once its stop is reserved the button is hidden, even if
        // a tower repeat exists.
        stopRepeatBtn.node.active = hasRepeat ? !Runtime.continuous.stopReserved : hasTowerRepeat;
        abandonBtn.label = battle.isSpectate ? DBC.text.quit_spectate : battle.isReplay || battle.isPlayback ? DBC.text.quit_replay : DBC.text.abandon_run;
    }

    void fillOrders()
    {
        // A type without attack orders leaves the buttons alone but still reaches retrieveTactic,
        // since the tactic also holds the ally's focus.
        tacticTemplate = DBC.attackOrders.GetValueOrDefault(type);
        static void fill(AtkOrderBtn[] buttons, FOCUS_TARGET_TYPE[] orders, bool isFinal)
        {
            for (int i = 0; i < buttons.Length; i++)
            {
                // Past the end of orders this gives the enum's default, which must be FTT_NONE for
                // the spare buttons to hide: with five buttons and three orders, the last two
                // disappear.
                var order = orders.ElementAtOrDefault(i);
                if (order != FOCUS_TARGET_TYPE.FTT_NONE) buttons[i].setOrder(order, isFinal);
                buttons[i].visible = order != FOCUS_TARGET_TYPE.FTT_NONE;
            }
        }
        if (tacticTemplate != null)
        {
            fill(hasTwoOrders ? orderBtns : simpleOrderBtns, tacticTemplate.options, true);
            if (hasTwoOrders) fill(miniOrderBtns, tacticTemplate.minioptions, false);
        }
        retrieveTactic();
    }

    /// <summary>What is edited here is a copy until it is sent.</summary>
    public void retrieveTactic()
    {
        // Each type finds its tactic by a different key in info, so a new type with a tactic needs
        // a line here and in the switches that choose the save events.
        var info = battle.info;
        var tactic = type switch
        {
            BATTLE_TYPE.BTL_DUNGEON => Runtime.dungeon.getTactic(info.dungeonType),
            BATTLE_TYPE.BTL_RIFT => Runtime.rift.getTactic(info.riftBossId),
            BATTLE_TYPE.BTL_RAID => Runtime.raid.getTactic(info.raidSchool),
            BATTLE_TYPE.BTL_ATTRGEON => Runtime.attrgeon.getTactic(info.attrgeonSchool),
            BATTLE_TYPE.BTL_RELIGEON => Runtime.religeon.getTactic(info.religeonId),
            _ => null,
        };
        _curTactic = tactic?.clone();
        updateOrder();
    }

    void updateOrder()
    {
        if (_curTactic == null) return;
        // The index is the place in the order, and -1 means not chosen. If final holds two
        // targets, their buttons get 0 and 1 and the rest get -1.
        foreach (var button in orderBtns.Concat(simpleOrderBtns)) button.setIndex(_curTactic.final.IndexOf(button.order));
        foreach (var button in miniOrderBtns) button.setIndex(_curTactic.mid.IndexOf(button.order));
    }

    void onOrderChange(FOCUS_TARGET_TYPE order, bool isFinal)
    {
        if (_curTactic == null) return;
        if (isFinal) _curTactic.changeOrder(order);
        else _curTactic.changeMiniOrder(order);
        // The copy is drawn before it is sent, so the buttons change without waiting for an
        // answer.
        updateOrder();
        // Rift and raid have events for the ally's focus but none for target orders, so for them
        // null ends the matter after the copy is changed.
        string? save = type switch
        {
            BATTLE_TYPE.BTL_DUNGEON => DungeonEvent.SAVE_ENEMY_FOCUS,
            BATTLE_TYPE.BTL_ATTRGEON => AttrgeonEvent.SAVE_ENEMY_FOCUS,
            BATTLE_TYPE.BTL_RELIGEON => ReligeonEvent.SAVE_ENEMY_FOCUS,
            _ => null,
        };
        if (save != null) sys.dispatch(save, _curTactic);
    }

    void setAllyFocus(int monsterId)
    {
        // Without a tactic the focus is kept in Setting.focus, saved at once and announced by
        // ALLY_FOCUS_UPDATE. The return keeps it from also being sent as part of a tactic.
        if (_curTactic == null)
        {
            Setting.focus.setFocusId(battle.info, monsterId);
            Setting.focus.save();
            sys.dispatch(BattleNotification.ALLY_FOCUS_UPDATE);
            return;
        }
        _curTactic.focusAlly = monsterId;
        string? save = type switch
        {
            BATTLE_TYPE.BTL_DUNGEON => DungeonEvent.SAVE_ALLY_FOCUS,
            BATTLE_TYPE.BTL_RIFT => RiftEvent.SAVE_ALLY_FOCUS,
            BATTLE_TYPE.BTL_RAID => RaidEvent.SAVE_ALLY_FOCUS,
            BATTLE_TYPE.BTL_ATTRGEON => AttrgeonEvent.SAVE_ALLY_FOCUS,
            BATTLE_TYPE.BTL_RELIGEON => ReligeonEvent.SAVE_ALLY_FOCUS,
            _ => null,
        };
        // Unlike a changed order, this sends just the id and not the whole tactic; 0 stands for no
        // ally.
        if (save != null) sys.dispatch(save, monsterId);
    }
}
