/*
 * Shows one card of the matching game and turns it when its opened or tmpOpened flag changes. The
 * first refresh sets the side at once; later ones trigger the flip animation, whose key frame
 * calls flipped to swap the visible nodes. _isFront holds the side last asked for, so another
 * refresh during the turn does not start it again.
 */
using commdef;
using dbc;
using runtime.loopevent;

/// <summary>A card that lies on its face until somebody turns it.</summary>
public sealed class MatchCard : ListItem
{
    [Part] Animator anim;
    [Part] Node frontObj, backObj, upgradeBackObj, jokerObj, itemObj;
    [Part] Image jokerBgImage, jokerIconImage, itemIcon;
    [Part] Text countLabel;

    bool inited, _isFront = true;

    /// <summary>
    /// The setter swaps the nodes immediately; refresh writes _isFront directly when the change is
    /// to be animated.
    /// </summary>
    bool isFront
    {
        get => _isFront;
        set
        {
            _isFront = value;
            (frontObj.active, backObj.active) = (value, !value);
        }
    }

    public override void refresh()
    {
        if (data is not MatchCardData card) return;
        upgradeBackObj.active = card.isUpgrade;
        if (card.template is { } template) draw(template, card.isUpgrade);
        else itemObj.active = false;

        bool isUp = card.opened || card.tmpOpened;
        if (!inited) isFront = isUp;
        else if (isUp != _isFront)
        {
            // The other side is seen only when the card stands on its edge.
            _isFront = isUp;
            trigger(Trigger.Flip);
        }
        inited = true;
    }

    void draw(CardmatchingTemplate template, bool isRich)
    {
        bool isLight = template.type == LOOPEVENT_CARD_TYPE.LECT_UPGRADE, isJoker = isLight || template.type == LOOPEVENT_CARD_TYPE.LECT_SHUFFLE;
        (jokerObj.active, itemObj.active) = (isJoker, !isJoker);
        if (isJoker)
        {
            var all = Config.sprite;
            (jokerBgImage.sprite, jokerIconImage.sprite) = isLight ? (all.iconEventJokerLightBg, all.iconEventJokerLight)
                : (all.iconEventJokerDarkBg, all.iconEventJokerDark);
            return;
        }
        var prize = isRich ? template.upgradeReward : template.reward;
        if (PlayPrizes.icon(prize) is { } icon) itemIcon.sprite = icon;
        // A prize counted below 1 shows its icon without a number.
        countLabel.text = prize.count < 1 ? "" : PlayPrizes.count(prize);
    }

    public override void trigger(int trigger) => anim.trigger(trigger);

    [KeyFrame]
    public void flipped()
    {
        // Reads the card's flags again, so the side shown matches their state at this moment and
        // not at the start of the turn.
        if (data is MatchCardData card) isFront = card.opened || card.tmpOpened;
    }
}
