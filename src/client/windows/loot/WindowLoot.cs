using commdef;
using dbc;
using runtime.loot;
using runtime.mail;

/// <summary>Opens what the player was given: boxes to choose from, a present from a letter, or a pack of all sorts of things.</summary>
public sealed class WindowLoot : LootWindow, IGuideAnswers
{
    /// <summary>How the chests of festivals move.</summary>
    public Motion[] animatorChest = [];

    [Part] Box touch;
    [Part] Text remainLabel;

    List<LootBox> lootBoxs = [];
    /// <summary>Boxes that are listed together.</summary>
    List<LootItem>? _LootItems;
    MailAttachment? mail;
    LootPack? pack;
    bool startLoot, skipAnimation;
    int totalCount;

    protected override void onAwake()
    {
        base.onAwake();
        EventTriggerListener.Get(touch).setTouch(onTouchScreen);
        createPanels(node);
    }

    protected override void onOpen()
    {
        beginLoot();
        startLoot = skipAnimation = chestGroup.active = false;
        remainLabel.text = "";
        lootBoxs = [];
        _LootItems = null;
        mail = null;
        pack = null;
        switch (initParam)
        {
            case LootBox box: (lootBoxs, totalCount) = ([box], 1); break;
            case List<LootBox> boxes: setBoxes(boxes); break;
            case MailAttachment present:
                (mail, totalCount) = (present, 1);
                chest.motion = animatorSmall;
                break;
            case LootPack given: setPack(given); break;
        }
        openChest();
    }

    /// <summary>Whoever was called away sees the rest when he is back in town.</summary>
    protected override void onClose()
    {
        if (pack?.isEmpty() == false) Runtime.loot?.packs.Add(pack);
        else if (pack != null) sys.dispatch(UserEvent.SETTING_SAVE, runtime.reward.Seen.setting, $"{WINDOW_ID.LOOT} {pack.id}");
        pack = null;
    }

    void setBoxes(List<LootBox> boxes)
    {
        totalCount = boxes.Count;
        if (boxes.Count > 1)
        {
            _LootItems = [.. boxes.Select(static box => new LootItem(box))];
            chest.motion = animatorLarge;
            return;
        }
        lootBoxs = [.. boxes];
        if (boxes is [{ count: > 1 }]) chest.motion = animatorSmall;
        else skipAnimation = true;
    }

    void setPack(LootPack given)
    {
        (pack, totalCount) = (given, given.getCount());
        if (totalCount == 1 && given.chests is [{ chest.type: CHEST_TYPE.CHEST_FESTIVAL }] && Runtime.festival?.getCurFestival() is { } festival)
            chest.motion = animatorChest.ElementAtOrDefault(festival.template.chestAnimationIndex) ?? animatorLarge;
        else if (totalCount > 1 || given.chests.Count > 0) chest.motion = animatorLarge;
        else if (given.requirePick()) chest.motion = animatorSmall;
        else skipAnimation = true;
    }

    bool isEmpty => lootBoxs.Count == 0 && _LootItems == null && mail == null && pack?.isEmpty() != false;

    protected override void openChest()
    {
        if (!isEmpty && !skipAnimation) playChest();
        else if (!isEmpty || _unclaimedLoot.Count > 0) openNextLootBox();
        else if (!lootPanel.visible) close();
    }

    /// <summary>Only the first tap is needed: all else follows as the panels are closed.</summary>
    void onTouchScreen()
    {
        if (blockTouch || !chestAppeard || startLoot) return;
        startLoot = true;
        openChest();
    }

    /// <summary>The escape key does what taps do, for one thing after the other: it takes nothing along that nobody has seen.</summary>
    public override void Close()
    {
        if (chestPanel.visible) chestPanel.leave();
        else if (lootPanel.visible) lootPanel.hide();
        else onTouchScreen();
    }

    protected override void openNextLootBox()
    {
        if (_LootItems is { } boxes)
        {
            _LootItems = null;
            showList(null, boxes);
        }
        else if (lootBoxs.Count > 0)
        {
            showChest().showBox(take(lootBoxs));
            updateCount(lootBoxs.Count);
        }
        else if (mail is { } present)
        {
            mail = null;
            showChest().showMailLoot(present);
        }
        else if (pack?.isEmpty() == false)
        {
            openPack(pack);
            updateCount(pack.getCount());
        }
        else openUnclaimed();
    }

    void openPack(LootPack pack)
    {
        if (pack.items.Count > 0) showChest().showPack(take(pack.items));
        else if (pack.boxes.Count > 0) showChest().showBox(take(pack.boxes));
        else if (pack.gears.Count > 0)
        {
            showList([.. pack.gears], null);
            pack.gears.Clear();
        }
        else showChest().showLoot(take(pack.chests));
    }

    static T take<T>(List<T> things)
    {
        var first = things[0];
        things.RemoveAt(0);
        return first;
    }

    void updateCount(int left) => remainLabel.text = totalCount > 1 ? $"{totalCount - left}/{totalCount}" : "";

    public override Box? getGuideRect(GuideStep guide) => guide.element == GUIDE_ELEMENT.BTN_OK ? chestPanel.runeGetBtn.node as Box : null;
}
