using runtime.chat;
using runtime.rune;

/// <summary>Level by level: one try, or one after the other until the rune is where the player wants it.</summary>
public sealed class LevelPage : ForgePage
{
    const double enjoyment = 1;

    [Part] Button powerupBtn, autoBtn, quickLevelBtn, sellBtn, markBtn, shareBtn;
    [Part] ToggleButton powerupQuickBtn;
    [Part] Box quickLevelMenu;
    [Part] DataListVirtual powerupLevelList;
    [Part] Image markIcon;
    [Part] Text nameLabel, levelLabel, qualityLabel, costLabel;
    [Part] CountBar levelBar;
    [Part] RuneDetailRect runeRect;

    /// <summary>0 for a rune that has reached the top.</summary>
    int autoPowerupTargetLevel;
    bool powerupInsufficient, _poweruping, powerupSuccess;
    int powerupTimer;
    int[] powerupAttrIndexes = [];

    protected override void bind()
    {
        powerupBtn.onClick = onPowerupClick;
        autoBtn.onClick = onPowerupAutoClick;
        forge.stopBtn.onClick = stop;
        sellBtn.onClick = onPowerupSellClick;
        markBtn.onClick = onMarkClick;
        shareBtn.onClick = onShareClick;
        powerupQuickBtn.onClick = onQuickClick;
        powerupQuickBtn.onDisableClick = onQuickDisableClick;
        powerupQuickBtn.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = DBC.text.instant_powerup_tip };
        quickLevelBtn.onClick = openQuickLevels;
        powerupLevelList.onClick = onQuickLevelSelect;
        quickLevelMenu.active = false;
    }

    /// <summary>For another visit to the forge.</summary>
    public void prepare()
    {
        sellBtn.node.active = false;
        powerupQuickBtn.disabled = Runtime.user.level < DBC.clientConstants.runeQuickPowerupUnlockLevel;
        powerupQuickBtn.selected = !powerupQuickBtn.disabled && Setting.user.quickPowerup;
        powerupLevelList.fill([.. WindowReinforce.LEVEL_ARRAY.Select(static level => (object)level)]);
        powerupLevelList.setSelectIndexMute(Array.IndexOf(WindowReinforce.LEVEL_ARRAY, Setting.user.quickLevel));
    }

    /// <summary>A run goes on by itself; while it does, it can be stopped.</summary>
    bool poweruping
    {
        get => _poweruping;
        set
        {
            _poweruping = value;
            forge.stopBtn.node.active = value;
            autoBtn.node.active = !value;
        }
    }

    void onQuickClick()
    {
        Setting.user.quickPowerup = powerupQuickBtn.selected;
        Setting.user.save();
    }

    static void onQuickDisableClick() => View.prompt(strutil.param(DBC.text.instant_powerup_level_locked, DBC.clientConstants.runeQuickPowerupUnlockLevel));

    void openQuickLevels() => View.popui(quickLevelMenu);

    void onQuickLevelSelect(int row)
    {
        View.hidePopui();
        Setting.user.quickLevel = WindowReinforce.LEVEL_ARRAY[row];
        Setting.user.save();
        updateAutoLevel();
    }

    public override void refresh()
    {
        if (curRune is not { } rune) return;
        forge.showRune(rune);
        describe(rune, nameLabel, qualityLabel);
        levelLabel.text = $"{rune.level}/{rune.maxLevel}";
        levelBar.count = rune.level;
        runeRect.update(rune);
        updateAutoLevel();
        if (rune.level < rune.maxLevel) checkPowerupCost();
        else showCost(costLabel, 0);
        updateMark();
    }

    /// <summary>The chosen level, or the next one at which a value rises if the rune is beyond it.</summary>
    void updateAutoLevel()
    {
        if (curRune is not { } rune) return;
        int wanted = (int)Setting.user.quickLevel;
        autoPowerupTargetLevel = rune.level >= rune.maxLevel ? 0 : wanted > rune.maxLevel ? rune.maxLevel : Math.Max(wanted, rune.nextMilestone);
        autoBtn.label = autoPowerupTargetLevel == 0 ? DBC.text.maxlevel : strutil.param(DBC.text.powerup_to_n, autoPowerupTargetLevel);
    }

    /// <summary>While a try is under way its result comes first.</summary>
    public override void checkCost()
    {
        if (!forge.isBlocking) checkPowerupCost();
    }

    void checkPowerupCost()
    {
        if (curRune is { } rune && rune.level < rune.maxLevel) powerupInsufficient = showCost(costLabel, DBC.runePowerups[rune.level].costGold);
    }

    /// <summary>False if the rune cannot rise now, which the player has been told.</summary>
    bool canPowerup()
    {
        if (curRune is not { } rune || forge.choice.offerFor(rune)) return false;
        if (rune.level >= rune.maxLevel) View.prompt(DBC.text.max_poweruped);
        else if (powerupInsufficient) sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        else return true;
        return false;
    }

    void onPowerupClick()
    {
        if (!canPowerup()) return;
        if (powerupQuickBtn.selected)
        {
            askQuick(curRune!, curRune!.level + 1);
            return;
        }
        // A run that the server has refused must not go on with this one try.
        poweruping = false;
        forge.block(true);
        sys.dispatch(RuneEvent.POWERUP, curRune);
    }

    /// <summary>The price on the screen is that of one try. Nobody pays more without having seen the sum.</summary>
    void askQuick(Rune rune, int level)
    {
        var (usual, most) = RuneHelper.getPowerupPrice(rune.level, level);
        var go = Handler.make(powerupQuick, rune, level);
        if (most <= DBC.runePowerups[rune.level].costGold || Setting.user.silentPopup) go.invoke();
        else
        {
            string question = usual < most ? DBC.text.powerup_quick_confirm : DBC.text.powerup_quick_sure;
            View.confirm(strutil.param(question, level, strutil.grouped(usual), strutil.grouped(most)), go);
        }
    }

    void powerupQuick(Rune rune, int level)
    {
        if (rune != curRune || !canPowerup()) return;
        forge.block(true);
        sys.dispatch(RuneEvent.POWERUP_QUICK, rune, level);
    }

    /// <summary>The button, and each further step of a run. The server does a quick one in one go.</summary>
    void onPowerupAutoClick()
    {
        powerupTimer = 0;
        forge.block(false);
        if (!canPowerup())
        {
            poweruping = false;
            return;
        }
        if (powerupQuickBtn.selected)
        {
            askQuick(curRune!, autoPowerupTargetLevel);
            return;
        }
        forge.block(true);
        poweruping = true;
        sys.dispatch(RuneEvent.POWERUP, curRune);
    }

    /// <summary>Seen only when the lights have played.</summary>
    public void keepResult(bool success, int[] attrIndexes)
    {
        powerupSuccess = success;
        powerupAttrIndexes = attrIndexes;
    }

    /// <summary>The moment of truth.</summary>
    public void checkPowerup()
    {
        if (powerupSuccess)
        {
            if (curRune!.level == autoPowerupTargetLevel) stop();
            forge.celebrate();
            refresh();
        }
        else checkPowerupCost();
        double delay = powerupSuccess ? enjoyment : 0;
        if (poweruping) powerupTimer = UIClock.invoke(delay, onPowerupAutoClick);
        else UIClock.invoke(delay, onPowerupEnd);
    }

    /// <summary>Ends a run, also between two tries. One that is under way still comes to its end.</summary>
    public void stop()
    {
        poweruping = false;
        if (powerupTimer == 0) return;
        forge.block(false);
        UIClock.clear(powerupTimer);
        powerupTimer = 0;
    }

    void onPowerupEnd()
    {
        if (curRune is not { } rune) return;
        forge.block(false);
        if (rune.isAtMilestone && rune.equipMonster == 0) sellBtn.node.active = true;
    }

    void onPowerupSellClick() => sys.dispatch(RuneEvent.SELL, curRune);
    void onMarkClick() => View.open(WINDOW_ID.GEARMARK, curRune);

    void onShareClick()
    {
        if (curRune != null) View.open(WINDOW_ID.SHARE, ChatShareData.of(curRune));
    }

    public void updateMark()
    {
        if (curRune is not { } rune) return;
        markBtn.selected = rune.mark > 0;
        markIcon.node.active = rune.mark > 0;
        markIcon.sprite = Config.sprite.getMonsterMarkSmall(rune.mark);
    }

    public Box? getGuideRect(GUIDE_ELEMENT element) => (Box?)(element switch
    {
        GUIDE_ELEMENT.BTN_POWER_UP => powerupBtn.node,
        GUIDE_ELEMENT.RUNE_LEVEL => levelLabel.node,
        GUIDE_ELEMENT.BTN_POWER_UP_REPEAT => autoBtn.node,
        _ => null,
    });
}
