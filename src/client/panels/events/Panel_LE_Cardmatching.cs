using commdef;
using runtime.common;
using runtime.loopevent;

/// <summary>Cards that lie face down. Two alike are paid for; all others turn back.</summary>
public sealed class Panel_LE_Cardmatching : ChancePanel
{
    const double firstSeconds = 0.3, pairSeconds = 1.5;

    [Part] DataListVirtual cardGrid;
    [Part] Text descText;

    CardmatchingInfo? _info;

    protected override void onAwake()
    {
        cardGrid.registerDeco([ITEM_DECORATER.CHECKED, ITEM_DECORATER.LOCKED]);
        cardGrid.onClick = onCardClick;
    }

    protected override void onOpen()
    {
        _info = Runtime.loopevent.cardmatching;
        descText.text = strutil.param(DBC.text.match_card_desc, DBC.loopeventConstants.CMCost);
        updateCards();
    }

    /// <summary>Before the first shuffle of a day they may all have the same place.</summary>
    void updateCards() => cardGrid.fill([.. (_info?.cards.Values ?? Enumerable.Empty<MatchCardData>()).OrderBy(static card => card.index)
        .ThenBy(static card => card.slot)]);

    protected override void refreshResult() => updateCards();
    public void refresh() => cardGrid.refresh();

    void onCardClick(int index)
    {
        if (cardGrid.datas![index] is not MatchCardData card) return;
        if (!card.opened && !card.tmpOpened) sys.dispatch(LoopeventEvent.CM_OPEN, card.slot);
        else if (card.template is { } template)
            View.open(WINDOW_ID.ITEMHELP, template.type switch
            {
                LOOPEVENT_CARD_TYPE.LECT_SHUFFLE => new HelpItem(HELP_ITEM.EVENT_MC_JOKER_DARK, RUNE_QUALITY.RQ_GENERAL),
                LOOPEVENT_CARD_TYPE.LECT_UPGRADE => new HelpItem(HELP_ITEM.EVENT_MC_JOKER_LIGHT, RUNE_QUALITY.RQ_GENERAL),
                _ => card.isUpgrade ? template.upgradeReward : template.reward
            });
    }

    /// <summary>The card has been turned. A pair is looked at for longer than the first of two.</summary>
    public void openSlot(int slot) => reveal(() => turn(slot));

    void turn(int slot)
    {
        if (_info?.cards.GetValueOrDefault(slot) is { } card)
        {
            cardGrid.update(card);
            if (card.opened) AudioManager.playUISound("event:/ui/success");
        }
        settle(_info?.firstOpenSlot > 0 ? firstSeconds : pairSeconds);
    }
}
