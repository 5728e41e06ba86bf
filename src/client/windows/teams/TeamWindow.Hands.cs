/*
 * Turns touches, drags and saved teams into changes of the player's teams. The handlers check
 * whether the change is allowed, move monsters with removeMonster and addMonster, and call
 * onTeamChanged once at the end, when the places are consistent again. Places are numbered through
 * both teams, the second starting at _builder.length. startSequence is the common way out: it
 * saves the team, covers the screen and lets the subclass enter the battle.
 */
using dbc;
using module.support;
using runtime.monster;
using setting.battle;

/// <summary>What the player does with monsters and places.</summary>
public abstract partial class TeamWindow
{
    /// <summary>
    /// Made the first time saved teams are shown, and then used again.
    /// </summary>
    PanelDeck? deckPanel;
    /// <summary>Which of the teams the saved ones are for, if there are two.</summary>
    int deckTeam;

    /// <summary>Whom the player has put together when he saves a new team.</summary>
    protected static Formation? teamAtHand => marking is not { added: true } window ? null : new()
    {
        monsters = [.. window.slotsOf(window.deckTeam).Select(static slot => slot.ally is { aidData: null } own ? own.id : 0)],
        leaderIndex = window.leaderOf(window.deckTeam),
    };

    protected void bindList(DataListVirtual list, Callback<Monster> onClick)
    {
        list.registerDeco(["status"]);
        list.onClick = index =>
        {
            // An index outside the data, or an entry that is no monster, is ignored.
            if (list.datas?.ElementAtOrDefault(index) is Monster monster) onClick(monster);
        };
        list.onKeep = index =>
        {
            if (list.datas?.ElementAtOrDefault(index) is Monster monster) onShowMonster(monster);
        };
    }

    protected void onBagMonsterClicked(Monster monster)
    {
        // A second touch on somebody who is in the team takes him out again, so this comes before
        // the check for a free place.
        if (isChecked(monster))
        {
            onUnselectAlly(monster);
            return;
        }
        // A curSlot of -1 means that no place is free; this is said before any reason that lies in
        // the monster itself.
        if ((curSlot == -1 ? DBC.text.formation_full_dialog : refusal(monster)) is { } reason)
        {
            View.prompt(reason);
            return;
        }
        joinTeam(monster);
        onTeamChanged();
    }

    /// <summary>Nobody fights here beside another one of his kind.</summary>
    protected virtual bool oneOfKind => false;

    /// <summary>
    /// Compares kinds by templateId over the places of both teams, and finds nobody where oneOfKind
    /// is false.
    /// </summary>
    bool hasTwin(Monster monster)
    {
        if (oneOfKind)
            foreach (var slot in mySlots.Values)
                if (slot.ally?.templateId == monster.templateId) return true;
        return false;
    }

    /// <summary>Why somebody may not join; null if he may.</summary>
    protected virtual string? refusal(Monster monster) => hasTwin(monster) ? DBC.text.monster_duplicate : null;

    // Teams of other windows may lie below, and hear the same.

    void onTapAlly(Monster monster)
    {
        if (isFront()) onUnselectAlly(monster);
    }

    void onCheckAlly(Monster monster)
    {
        if (isFront()) onShowMonster(monster);
    }

    void onCheckRival(Monster monster)
    {
        if (isFront()) onShowRival(monster);
    }

    void onCheckEnemy(Enemy enemy)
    {
        if (isFront()) onShowEnemy(enemy);
    }

    void onUnselectAlly(Monster monster)
    {
        if (cantRemove(monster)) return;
        removeMonster(monster);
        onTeamChanged();
    }

    /// <summary>Somebody who belongs where he stands; the player is told so.</summary>
    protected virtual bool cantRemove(Monster monster) => false;

    protected virtual void onShowMonster(Monster monster) => View.open(WINDOW_ID.MONSTER_DETAIL, new PlacedMonster(monster, place));
    protected virtual void onShowRival(Monster monster) => View.open(WINDOW_ID.MONSTER_ENEMY, monster);
    void onShowHeroicEnemy(HeroicEnemy enemy) => View.open(WINDOW_ID.MONSTER_ENEMY, enemy);
    protected virtual void onShowEnemy(Enemy enemy) => View.open(WINDOW_ID.MONSTER_ENEMY, enemy);

    void onDragAlly(Monster monster, Touch touch)
    {
        if (!isFront()) return;
        dragger.active = true;
        // The icon is shifted by dragOffset, and onDropAlly adds the same shift, so the monster
        // lands under the icon and not under the finger.
        dragger.localPosition = new(((Box)node).toLocal(touch.position) + dragOffset, 0);
        dragIcon.sprite = Atlas.chara?.get(monster.display);
    }

    void onDropAlly(int dragSlot, Monster monster, Touch touch)
    {
        if (!isFront()) return;
        dragger.active = false;
        var target = mySlots.Values.FirstOrDefault(slot => slot.node is Box box && box.rect.holds(box.toLocal(touch.position) + dragOffset));
        // Dropped beside all places, or on somebody else who has to stay, the monster leaves the
        // team, unless cantRemove holds him too.
        if (target == null || target.ally is { } occupant && occupant != monster && cantRemove(occupant))
        {
            onUnselectAlly(monster);
            return;
        }
        // Remembered before anything is removed, since the place is emptied below. If A is dragged
        // from place 1 onto B in place 3, both are taken out first, then B goes to 1 and A to 3.
        // Dropped on his own place, A is only taken out and put back.
        var other = target.ally;
        removeMonster(monster);
        if (other != null && other != monster)
        {
            removeMonster(other);
            addMonster(other, dragSlot, true);
        }
        addMonster(monster, target.slot, true);
        moveLeader(dragSlot, target.slot, other != null);
        onTeamChanged();
    }

    protected override void onStackChanged()
    {
        // With another window on top, onDropAlly may return before it hides the icon, so that is
        // done here.
        if (stackIndex != 0) dragger.active = false;
        else if (_builder != null) markAgain();
    }

    protected void openPicker(string title, List<Monster> monsters, Callback<Monster> onPick) =>
        View.open(WINDOW_ID.MONBAG, new MonbagData { title = title, monsters = monsters, status = place, callback = onPick });

    /// <summary>Saved teams, beside the button that asked for them.</summary>
    protected void showDecks(Button button, Deck[] decks, int team = 0)
    {
        if (deckPanel == null) PrefabUtil.register<PanelDeck>(PREFAB_TYPE.PANEL, "panel_deck");
        deckPanel ??= PrefabUtil.get<PanelDeck>();
        if (deckPanel == null) return;
        // Set before the panel opens, because setDeck and teamAtHand read it later, when the
        // player has chosen.
        deckTeam = team;
        deckPanel.setParent(node);
        deckPanel.onDeckSelect = setDeck;
        deckPanel.popup();
        deckPanel.showDeck(decks);
        ((Box)deckPanel.node).standBy(button);
    }

    /// <summary>Where not everybody may fight, saved teams come without those who may not.</summary>
    protected virtual bool staysAway(Monster monster) => false;

    void setDeck(Deck deck)
    {
        // An empty deck has nothing to place; the window that opens instead can take the team at
        // hand.
        if (deck.empty)
        {
            View.open(WINDOW_ID.DECK, deck);
            return;
        }
        int team = deckTeam;
        // Listed in full first, since removeMonster changes the very places that are being read.
        foreach (var ally in slotsOf(team).Select(static slot => slot.ally).OfType<Monster>().ToArray()) removeMonster(ally);
        for (int i = 0; i < deck.monsters.Length; i++)
        {
            // Somebody who is no longer in the bag leaves his place empty; those after him do not
            // move up.
            if (Runtime.monster.bag.get(deck.monsters[i]) is not { } monster || staysAway(monster)) continue;
            // Nobody fights in both teams, and no other one of his kind.
            if (_team2 != null && mySlots.Values.Select(static slot => slot.ally).FirstOrDefault(ally => ally?.templateId == monster.templateId) is { } twin)
                removeMonster(twin);
            // With a single team the first of a kind stays and later ones are skipped, if
            // oneOfKind is set.
            if (hasTwin(monster)) continue;
            // With 5 places to a team, entry 2 of a deck for the second team goes to place 7.
            addMonster(monster, team * _builder!.length + i, true);
        }
        if (choosesLeader) setLeader(team, deck.leader);
        onTeamChanged();
    }

    /// <summary>With the player's own monsters of the same kinds.</summary>
    public virtual void copyTeam(TeamBuilder team1, TeamBuilder? team2)
    {
        // Both teams are emptied first, so that nobody who stood there before counts as in use or
        // as a twin.
        removeAll();
        copy(team1, 0);
        if (_team2 != null && team2 != null) copy(team2, 1);
        onTeamChanged();
    }

    void copy(TeamBuilder wanted, int team)
    {
        int first = team * _builder!.length;
        // The ids in use are gathered anew in each round and so include those just added. Where
        // the player has no match, or only a twin, the place stays empty.
        for (int i = 0; i < wanted.members.Length; i++)
            if (wanted.members[i] is { } other && Runtime.monster.getBest(other.templateId,
                [.. teams.SelectMany(static team => team.getUsingIds())]) is { } best && !hasTwin(best)) addMonster(best, first + i, true);
        if (choosesLeader) setLeader(team, wanted.leaderSlot);
    }

    protected abstract void saveFormation();

    /// <summary>The screen darkens while the server prepares the battle.</summary>
    protected void startSequence(Callback enter)
    {
        block(true);
        // Saved before the wait, so that enter finds the team already stored.
        saveFormation();
        View.masker.cover(STARTING_DELAY, () =>
        {
            // Lifted before the check, so the window is not left blocked when enter is not called.
            block(false);
            // Nobody fights for a guild that has sent him away meanwhile.
            if (added) enter();
        });
    }
}
