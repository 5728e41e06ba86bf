/*
 * Fills a list with the decks given to showDeck and keeps the same array, so that a clicked row
 * number can be turned back into its deck for onDeckSelect. From start to dispose it listens for
 * saved decks and refreshes the rows.
 */
using setting.battle;

/// <summary>The saved teams of a mode. The window that opens it takes the chosen one.</summary>
public sealed class PanelDeck : PanelBase
{
    [Part] Button openBtn;
    [Part] ScrollView deckScoller;
    [Part] DataList deckList;

    public Callback<Deck>? onDeckSelect;

    Deck[] deckData = [];

    protected override void onAwake()
    {
        base.onAwake();
        modal = modalClose = true;
        openBtn.onClick = hide;
        deckList.onClick = onSelectDeck;
    }

    public override void start()
    {
        base.start();
        sys.listen(DeckEvent.DECK_SAVED, onDeckSaved);
    }

    public override void dispose()
    {
        sys.unlisten(DeckEvent.DECK_SAVED, onDeckSaved);
        base.dispose();
    }

    void onDeckSaved() => deckList.refresh();

    public void showDeck(Deck[] decks)
    {
        deckData = decks;
        deckList.fill(decks);
        deckScoller.position = Vector2.One;
    }

    void onSelectDeck(int index)
    {
        // A row outside the array chooses nothing, yet the panel still closes.
        if (index >= 0 && index < deckData.Length) onDeckSelect?.Invoke(deckData[index]);
        hide();
    }
}
