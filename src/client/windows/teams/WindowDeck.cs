/*
 * Edits one saved team. onOpen takes the Deck from initParam, describe turns its type into a name,
 * a size and a scene, and setCurDeck builds the team from it. Marks go to deckData instead of
 * prepareData, so a window below keeps its own. Rift decks differ in having two rows and a leader
 * chosen by hand. saveDeck writes the team back to the deck and its store, then closes the window.
 */
using commdef;
using runtime.monster;
using setting.battle;

/// <summary>Puts one of the saved teams together.</summary>
public sealed class WindowDeck : TeamWindow
{
    /// <summary>Places by the size of the team.</summary>
    static readonly Vector2[][] deckPositions =
    [
        [], [default], [new(-100, 0), new(100, 0)], [new(-190, 0), default, new(190, 0)], [new(-280, 0), new(-95, 0), new(95, 0), new(280, 0)],
        [new(-340, 0), new(-170, 0), default, new(170, 0), new(340, 0)],
    ];
    /// <summary>The front line stands above.</summary>
    static readonly Vector2[] riftPositions = [new(-270, 90), new(-90, 90), new(90, 90), new(270, 90), new(-270, -90), new(-90, -90), new(90, -90), new(270, -90)];

    [Part] Text locationLabel, numberLabel;
    [Part] DataListVirtual monsterList;
    [Part] Button doneBtn, reserveBtn;

    Deck curDeck = null!;
    /// <summary>Whether a kind may come more than once.</summary>
    bool canDuplicate;

    protected override DataListVirtual[] lists => [monsterList];
    /// <summary>
    /// A rift deck gets the same eight places whatever its size, so it can hold at most eight; the
    /// other decks go up to five.
    /// </summary>
    protected override Vector2[] placesOf(int size) => isRift ? riftPositions : deckPositions[size];
    bool isRift => curDeck.type == BATTLE_TYPE.BTL_RIFT;

    // The window below may be about the same monsters.
    protected override MONPLACE place => MONPLACE.DECK;
    protected override void remember(Monster monster) => monster.deckData = new();
    protected override void forget(Monster monster) => monster.deckData = null;
    protected override void check(Monster monster, bool value) => monster.getDeckData().isChecked = value;

    protected override void onAwake()
    {
        base.onAwake();
        bindList(monsterList, onBagMonsterClicked);
        bindLeader();
        (doneBtn.onClick, reserveBtn.onClick) = (saveDeck, onReserveClick);
    }

    protected override void onOpen()
    {
        // Taken before openTeam clears the slots and marks; setCurDeck may use it to fill a deck
        // that is still empty.
        var atHand = teamAtHand;
        openTeam();
        blocker!.active = false;
        reserveBtn.node.active = Runtime.monster.getReserveList().Count > 0;
        monsterList.fill(Runtime.monster.getMainList());
        listenToSlots();
        // A null from describe does not match the pattern, so a deck of a kind not listed there
        // ends in the prompt, just as a wrong parameter does.
        if (initParam is Deck deck && describe(deck) is var (name, count, scene)) setCurDeck(deck, name, count, scene, atHand);
        else
        {
            View.prompt(DBC.text.expedition_strange);
            delayCall(close);
        }
    }

    protected override void onClose() => closeTeam();

    void setCurDeck(Deck deck, string name, int count, BATTLE_SCENE scene, Formation? atHand)
    {
        // Set first, because isRift reads it, and through isRift so do placesOf and the choices
        // below.
        curDeck = deck;
        string number = strutil.prezero(deck.id, 2);
        (numberLabel.text, locationLabel.text) = (number, strutil.param(DBC.text.labelled, name, strutil.param(DBC.text.deck_n, number)));
        canDuplicate = deck.type is not (BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_RIFT or BATTLE_TYPE.BTL_SIEGE);
        // The active button is what switches on the leader rules of TeamWindow, so it is set
        // before updateFormation, whose onTeamChanged relies on it.
        leaderBtn!.node.active = isRift;
        leaderLabel.setScene(scene);
        _builder = new(scene, count, MONPLACE.DECK, isRift ? deck.monsters.Length : 0);
        // The team at hand steps in only for an empty deck with equally many places: with 4 at
        // hand and a deck of 5, the deck stays empty.
        curFormation = deck.empty && atHand?.monsters.Length == deck.monsters.Length ? atHand : new() { monsters = deck.monsters, leaderIndex = deck.leader };
        updateFormation();
        if (!isRift) return;
        // updateFormation has reset the leader to place 0, so the saved one is set after it. The
        // second onTeamChanged drops him if his place is empty and renews the label.
        setLeader(0, curFormation.leaderIndex);
        onTeamChanged();
    }

    /// <summary>Where the team is to fight, and how many may go. Null for a place that has no saved teams.</summary>
    static (string name, int count, BATTLE_SCENE scene)? describe(Deck deck) => deck.type switch
    {
        BATTLE_TYPE.BTL_DUNGEON => (DBC.dungeons[(DUNGEON_TYPE)deck.param].name, DBC.dungeonConstants.battleMonsterMax, BATTLE_SCENE.DUNGEON),
        BATTLE_TYPE.BTL_ARENA_CHALLENGE => (DBC.text.arena, DBC.arenaConstants.battleMonsterMax, BATTLE_SCENE.ARENA),
        BATTLE_TYPE.BTL_TOWER => (DBC.text.tower, DBC.towerConstants.battleMonsterMax, BATTLE_SCENE.TOWER),
        BATTLE_TYPE.BTL_GUILDWAR => (DBC.text.guild_war, DBC.gwarConstants.battleMonsterMax, BATTLE_SCENE.GWAR),
        BATTLE_TYPE.BTL_RIFT => (DBC.monsters[deck.param].name, DBC.riftConstants.battleMonsterMax, BATTLE_SCENE.RIFT),
        BATTLE_TYPE.BTL_SIEGE => (DBC.text.guild_siege, DBC.siegeConstants.battleMonsterMax, BATTLE_SCENE.SIEGE),
        BATTLE_TYPE.BTL_AIARENA => (DBC.text.aiarena, DBC.arenaConstants.battleMonsterMax, BATTLE_SCENE.AIARENA),
        _ => null,
    };

    protected override bool oneOfKind => !canDuplicate;

    protected override void updateListLock()
    {
        foreach (var monster in Runtime.monster.bag) monster.getDeckData().isNotavailable = _builder!.isFull || refusal(monster) != null;
    }

    void onReserveClick() => openPicker(DBC.text.reserve_monsters, Runtime.monster.getReserveList(), onBagMonsterClicked);

    protected override void saveFormation()
    {
        (curDeck.monsters, curDeck.leader) = (_builder!.getFormation(), _builder.leaderSlot);
        settingOf(curDeck.type).save();
    }

    /// <summary>
    /// Dungeon and rift decks have stores of their own. A new deck type needs an entry in describe,
    /// and one here too if it is not kept in Setting.deck.
    /// </summary>
    static RoamingData settingOf(BATTLE_TYPE type) => type switch
    {
        BATTLE_TYPE.BTL_DUNGEON => Setting.deckDungeon,
        BATTLE_TYPE.BTL_RIFT => Setting.deckAbyss,
        _ => Setting.deck,
    };

    void saveDeck()
    {
        // Stored before DECK_SAVED goes out, so listeners find the new team.
        saveFormation();
        View.prompt(DBC.text.deck_saved);
        sys.dispatch(DeckEvent.DECK_SAVED);
        close();
    }
}
