using runtime.rune;

/// <summary>Level by level: one try, or one after the other until the rune is where the player wants it.</summary>
public partial class WindowReinforce
{
    const double enjoyment = 1;

    /// <summary>Where a run may end.</summary>
    public static readonly RUNE_KEY_LEVEL[] LEVEL_ARRAY = Enum.GetValues<RUNE_KEY_LEVEL>();

    [Part] Button powerupBtn, autoBtn, stopBtn, quickLevelBtn, sellBtn, markBtn, shareBtn;
    [Part] ToggleButton powerupQuickBtn;
    [Part] Box quickLevelMenu;
    [Part] DataListVirtual powerupLevelList;
    [Part] Image markIcon, powerupRuneLightBody;
    [Part] Text nameLabel, levelLabel, qualityLabel, costLabel;
    [Part] CountBar levelBar;
    [Part] RuneDetailRect runeRect;

    /// <summary>0 for a rune that has reached the top.</summary>
    int autoPowerupTargetLevel;
    bool powerupInsufficient, _poweruping, powerupSuccess;
    int powerupTimer;
    int[] powerupAttrIndexes = [];

    void bindPowerup()
    {
        powerupBtn.onClick = onPowerupClick;
        autoBtn.onClick = onPowerupAutoClick;
        stopBtn.onClick = onPowerupStopClick;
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

    /// <summary>A run goes on by itself; while it does, it can be stopped.</summary>
    bool poweruping
    {
        get => _poweruping;
        set
        {
            _poweruping = value;
            (stopBtn.node.active, autoBtn.node.active) = (value, !value);
        }
    }

    void checkQuickBtn()
    {
        powerupQuickBtn.disabled = Runtime.user.level < DBC.clientConstants.runeQuickPowerupUnlockLevel;
        powerupQuickBtn.selected = !powerupQuickBtn.disabled && Setting.user.quickPowerup;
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
        Setting.user.quickLevel = LEVEL_ARRAY[row];
        Setting.user.save();
        updateAutoLevel();
    }

    void refreshPowerup()
    {
        if (curRune is not { } rune) return;
        showRune(rune);
        nameLabel.text = rune.template.fullName;
        levelLabel.text = $"{rune.level}/{rune.maxLevel}";
        levelBar.count = rune.level;
        (qualityLabel.text, qualityLabel.color) = nameOf(rune.quality);
        runeRect.update(rune);
        powerupRuneLightBody.sprite = Atlas.symbol?.get($"mask_rune_stone_{(int)rune.slot}");
        updateAutoLevel();
        if (rune.level < rune.maxLevel) checkPowerupCost(false);
        else (costLabel.text, costLabel.color) = ("0", Config.color.white);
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

    /// <param name="fromUpdate">The gold has changed. While a try is under way its result comes first.</param>
    void checkPowerupCost(bool fromUpdate)
    {
        if (fromUpdate && isBlocking || curRune is not { } rune || rune.level >= rune.maxLevel) return;
        powerupInsufficient = showCost(costLabel, DBC.runePowerups[rune.level].costGold);
    }

    /// <summary>False if the rune cannot rise now, which the player has been told.</summary>
    bool canPowerup()
    {
        if (curRune is not { } rune || hasChoice(rune) && offerReforge()) return false;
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
        block(true);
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
        block(true);
        sys.dispatch(RuneEvent.POWERUP_QUICK, rune, level);
    }

    /// <summary>The button, and each further step of a run. The server does a quick one in one go.</summary>
    void onPowerupAutoClick()
    {
        powerupTimer = 0;
        block(false);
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
        block(true);
        poweruping = true;
        sys.dispatch(RuneEvent.POWERUP, curRune);
    }

    public void showPowerupResult(bool success, int[] attrIndexes)
    {
        (powerupSuccess, powerupAttrIndexes) = (success, attrIndexes);
        bgAnimator.trigger("grow");
        bgAnimator.trigger(success ? "success" : "fail");
    }

    /// <summary>Nothing but a template could ask for it.</summary>
    public void showArtiPowerupResult()
    {
        bgAnimator.trigger("grow");
        bgAnimator.trigger("success");
    }

    /// <summary>The animation has come to the moment of truth.</summary>
    void checkPowerup()
    {
        if (powerupSuccess)
        {
            if (curRune!.level == autoPowerupTargetLevel) onPowerupStopClick();
            runeAnimator.trigger("success");
            refreshPowerup();
        }
        else checkPowerupCost(false);
        double delay = powerupSuccess ? enjoyment : 0;
        if (poweruping) powerupTimer = invoke(delay, onPowerupAutoClick);
        else callLater(onPowerupEnd, delay);
    }

    void onPowerupStopClick()
    {
        poweruping = false;
        if (powerupTimer == 0) return;
        block(false);
        clear(powerupTimer);
        powerupTimer = 0;
    }

    void onPowerupEnd()
    {
        if (curRune is not { } rune) return;
        block(false);
        if (rune.isAtMilestone && rune.equipMonster == 0) sellBtn.node.active = true;
    }

    void onPowerupSellClick() => sys.dispatch(RuneEvent.SELL, curRune);

    public void updateMark()
    {
        if (curRune is not { } rune) return;
        markBtn.selected = rune.mark > 0;
        markIcon.node.active = rune.mark > 0;
        markIcon.sprite = Config.sprite.getMonsterMarkSmall(rune.mark);
    }
}
