/*
 * Shows one item or currency. setItem and setCurrency both go back to the small icon and pick a
 * setter by type, and setters such as setGold write the labels through fill. setItem also keeps
 * the item in data, which the click handler of the use button reads. Opening the panel resets the
 * picture and the button's label, so showFull, or a setItem that relabels the button, has to come
 * after opening to last. The tip label outlives single calls, because fill can be told to leave
 * it.
 */
using runtime.user;
using static CURRENCY_TYPE;

/// <summary>Tells about one thing: what it is good for, how many there are, and how many the player has.</summary>
public sealed partial class PanelItem : PanelBase
{
    [Part] Text nameLabel, descLabel, valueLabel, countLabel, tipLabel;
    [Part] Image iconImage, fullImage;
    [Part] ScrollView descScroll;
    /// <summary>Missing where things are never used.</summary>
    [Part] Box? btnGroup;
    [Part] Button? useBtn;
    /// <summary>The board of the tip, where it has one.</summary>
    [Part] Box? tipGroup;

    /// <summary>The thing in the bag that the button uses; other things leave it.</summary>
    public UserItem? data;

    static SpriteConfig pictures => Config.sprite;
    static dbc.UIText texts => DBC.text;

    protected override void onAwake()
    {
        base.onAwake();
        // Emptied so that a first fill with a null tip finds no text in the label, which would
        // switch the tip board on.
        tipLabel.text = "";
        // The button is optional; where it is missing, the assignment is skipped.
        useBtn?.onClick = onUseClicked;
    }

    protected override void onOpen()
    {
        // Puts the description at the same place on each opening, wherever the player had scrolled
        // to.
        descScroll.position = Vector2.One;
        showIcon(texts.use);
    }

    /// <summary>
    /// A tip left here would show again at the next fill that passes null.
    /// </summary>
    protected override void onClose() => tipLabel.text = "";

    /// <summary>Off where things are only shown.</summary>
    public void setOperate(bool value) => btnGroup?.active = value;

    /// <summary>
    /// 0 or less blanks the label, which setMFRateUp relies on; a single one is still written out.
    /// </summary>
    public void setCount(int count) => countLabel.text = count >= 1 ? "x" + strutil.grouped(count) : "";

    /// <summary>
    /// Undoes showFull and a label given through setUse, so that neither carries over from the
    /// thing shown before.
    /// </summary>
    void showIcon(string use)
    {
        (iconImage.node.active, fullImage.node.active) = (true, false);
        setUse(use);
    }

    void setUse(string label) => useBtn?.label = label;

    /// <param name="tip">Null leaves what is there.</param>
    public void fill(Sprite? icon, string name, string description, int count, string value = "", string? tip = "")
    {
        (iconImage.sprite, iconImage.enabled) = (icon, icon != null);
        nameLabel.text = name;
        descLabel.text = description;
        valueLabel.text = value;
        if (tip != null) tipLabel.text = tip;
        // Judged by the label and not by the parameter, so a tip kept through null keeps its board
        // too. That is why the label has to be written first.
        tipGroup?.active = tipLabel.text != "";
        setCount(count);
    }

    /// <summary>
    /// Switches the board on whatever the count, so 0 is told as well. It has to follow fill, whose
    /// default tip would empty the label again.
    /// </summary>
    void showOwned(int count)
    {
        tipLabel.text = own(count);
        tipGroup?.active = true;
    }

    /// <summary>A picture as wide as the panel in place of a small one.</summary>
    public void showFull(Sprite? picture)
    {
        (iconImage.node.active, fullImage.node.active) = (false, true);
        // Stays in view until showIcon switches back to the small one.
        fullImage.sprite = picture;
    }

    /// <summary>
    /// Has to follow fill, which writes this label too and empties it when no value is given.
    /// </summary>
    public void setValue(string value) => valueLabel.text = value;

    public static string own(int count) => strutil.param(texts.current_count_n, count);
    static string ownMany(int count) => strutil.param(texts.current_count_n, strutil.grouped(count));

    public void setItem(UserItem item)
    {
        data = item;
        // setBattery and setRainbowmon pass a null tip, so without this they would show the tip of
        // the thing before.
        tipLabel.text = "";
        showIcon(texts.use);
        var (param, count) = (item.param, item.count);
        // The types listed have their button hidden; one that isn't listed counts as usable unless
        // the switch below decides otherwise.
        bool usable = item.type is not (USER_ITEM_TYPE.EVOLVEMON or USER_ITEM_TYPE.DEVILMON or USER_ITEM_TYPE.DEVILMON_4 or USER_ITEM_TYPE.MF_UP or USER_ITEM_TYPE.MUSHROOM
            or USER_ITEM_TYPE.MONTHCARD or USER_ITEM_TYPE.BLESSING_3S or USER_ITEM_TYPE.BLESSING_LD or USER_ITEM_TYPE.RAINBOWMON or USER_ITEM_TYPE.SOULMON
            or USER_ITEM_TYPE.GUILDQUEST_POINT or USER_ITEM_TYPE.GUILDQUEST_POINT_INVALID or USER_ITEM_TYPE.LUCKYCHARM or USER_ITEM_TYPE.EMOJI_PACK);
        switch (item.type)
        {
            case USER_ITEM_TYPE.BATTERY: setBattery(count); break;
            case USER_ITEM_TYPE.EXP_BOTTLE: setExpBottle(count); break;
            case USER_ITEM_TYPE.EVOLVEMON: setEvolvemon(param, count); break;
            case USER_ITEM_TYPE.DEVILMON: setDevilMon(count); break;
            case USER_ITEM_TYPE.DEVILMON_4: setDevilmonLesser(count); break;
            case USER_ITEM_TYPE.DOUBLE_EXP_CARD: setExpBooster(count); break;
            case USER_ITEM_TYPE.FREE_UNEQUIP_CARD: setFreeUnequip(count); break;
            case USER_ITEM_TYPE.SCROLL: setScroll(param, count); break;
            case USER_ITEM_TYPE.SCROLL_PIECE: setScrollPiece(param, count); break;
            case USER_ITEM_TYPE.SCROLL_CHEST: setScrollChest(param, count); break;
            case USER_ITEM_TYPE.RENAME_CARD: setRenamer(count); break;
            case USER_ITEM_TYPE.GUILD_SPEAKER: setSpeaker(count); break;
            case USER_ITEM_TYPE.VOUCHER: setVoucher(param, count); break;
            // The amount sits in percent, not in count. PanelPack makes such an item for the rate
            // of a month card.
            case USER_ITEM_TYPE.MF_UP: setMFRateUp(item.percent); break;
            case USER_ITEM_TYPE.MUSHROOM: setMushroom(count); break;
            case USER_ITEM_TYPE.TROPHY:
                // A trophy found in the quest data is shown from that record, any other from its
                // id alone.
                if (Runtime.quest?.getTrophy(param) is { } earned) setTrophy(earned);
                else setTrophy(param);
                setUse(texts.exhibit);
                break;
            case USER_ITEM_TYPE.MONTHCARD:
                setMonthcard(param);
                // Written after setMonthcard to have the last word: the time left where
                // subscribeDict holds this card, and nothing where it doesn't or where
                // Runtime.payment is null.
                tipLabel.text = Runtime.payment?.subscribeDict.GetValueOrDefault(param) is { } left ? $"{texts.remain_time} {timeutil.D_H_M(left.remainSecond)}" : "";
                break;
            case USER_ITEM_TYPE.ESSENCE:
                // Replaces the value from above: an essence gets the button only when setEssence
                // returns false.
                usable = !setEssence(param, count);
                setUse(texts.transmute);
                break;
            case USER_ITEM_TYPE.BLESSING_3S: setBlessing3S(count); break;
            case USER_ITEM_TYPE.BLESSING_LD: setBlessingLD(count); break;
            case USER_ITEM_TYPE.BUFFCARD: setBuffcard(param, count); break;
            // param picks the icon, and param2 is the number of stars.
            case USER_ITEM_TYPE.RAINBOWMON: setRainbowmon(param, item.param2, count); break;
            case USER_ITEM_TYPE.GUILD_RENAMER: setGuildRenamer(count); break;
            case USER_ITEM_TYPE.CHEST: setChest((commdef.CHEST_TYPE)param, item.param2, count); break;
            case USER_ITEM_TYPE.SOULMON: setSoulmon(count); break;
            case USER_ITEM_TYPE.GUILDQUEST_POINT or USER_ITEM_TYPE.GUILDQUEST_POINT_INVALID: setGuildQuestPoint(count); break;
            case USER_ITEM_TYPE.LUCKYCHARM: setLuckycharm(count); break;
            case USER_ITEM_TYPE.EMOJI_PACK: setEmojiPack(param); break;
        }
        // Comes last because the essence case can still change usable.
        useBtn?.node.active = usable;
    }

    public void setCurrency(UserCurrency currency)
    {
        showIcon(texts.use);
        var (id, count) = (currency.id, currency.count);
        switch (currency.type)
        {
            case ENERGY: setEnergy(count); break;
            case ENERGY_GWAR: setGwarEnergy(count); break;
            case ENERGY_SIEGE: setSiegeEnergy(count); break;
            case INVITATION: setInvitation(count); break;
            case INVITATION_RTA: setRtaInvitation(count); break;
            case GOLD: setGold(count); break;
            case DIAMOND: setDiamond(count); break;
            case GLORY_ARENA: setGlory(count); break;
            case GLORY_GUILD: setGuildpoint(count); break;
            case GLORY_RTA: setRtapoint(count); break;
            case LOOPEVENT_TOKEN: setToken(count); break;
            case LUCKYCHARM: setLuckycharm(count); break;
            case VOUCHER: setVoucher(id, count); break;
            case LOOPEVENT_POINT: setEvtpts(count); break;
            case ENERGY_GUILDBOSS: setGbossEnergy(count); break;
            case INVITATION_RTA_LESSER: setRtaInvitationLesser(count); break;
            case GLORY_AIA: setAiapoint(count); break;
            case INVITATION_AIA: setAiaInvitation(count); break;
            // For these three types the essence id comes from clientConstants and not from the
            // currency. The result of setEssence is dropped, as the button is hidden below in any
            // case.
            case ESSENCE_NAT5: setEssence(DBC.clientConstants.nat5EssenceId, count); break;
            case ESSENCE_NAT4: setEssence(DBC.clientConstants.nat4EssenceId, count); break;
            case ESSENCE_LD: setEssence(DBC.clientConstants.ldEssenceId, count); break;
            case FLASHPOINT: setFlashpoint(id, count); break;
            case EXPBOTTLE: setExpBottle(count); break;
            case FESTIVAL_KEY: setFestivalKey(id, count); break;
            case FESTIVAL_POINT: setFestivalPoint(id, count); break;
        }
        // data may still hold the item of an earlier setItem, and a click would use that one, so
        // the button goes off for currencies.
        useBtn?.node.active = false;
    }
}
