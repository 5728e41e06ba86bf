public sealed partial class CanvasBattle
{
    static readonly Color heldMask = new(0, 0, 0, 0.3f), clearMask = new(0, 0, 0, 0);

    void onSettingClick()
    {
        if (!uiLayer.shown || !settingBtn.node.shown) return;
        if (introMasker.node.active)
        {
            introMasker.hideSelf();
            return;
        }
        if (settingBtn.selected)
        {
            sys.dispatch(BattleEvent.RESUME);
            showNextIntro();
            return;
        }
        menu.open();
        sys.dispatch(BattleEvent.PAUSE);
    }

    /// <summary>Where others fight or watch too, the menu opens and the battle goes on.</summary>
    public void pause()
    {
        bool can = battle.canPause();
        settingBtn.selected = true;
        pauseShade.color = can ? heldMask : clearMask;
        (pauseIcon.active, pauseMask.node.active) = (can, true);
        if (!can) return;
        battle.isPause = true;
        sys.dispatch(BattleEvent.SPEED_CHANGE, 0);
    }

    public void resume()
    {
        sys.dispatch(BattleEvent.RESUMED);
        battle.isPause = false;
        sys.dispatch(BattleEvent.SPEED_CHANGE, battle.speedScale);
        settingBtn.selected = false;
        pauseMask.node.active = false;
        menu.close();
    }

    void onAutoClick()
    {
        battle.isAuto = !battle.isAuto;
        Log.print($"is auto:{battle.isAuto}");
        autoBtn.selected = battle.isAuto;
        if (!BattleHelper.isPvPBattle())
        {
            Setting.battle.isAuto = battle.isAuto;
            Setting.battle.save();
        }
        else if (BattleHelper.isArenaBattle())
        {
            Setting.user.arenaAuto = battle.isAuto;
            Setting.user.save();
        }
        sys.dispatch(BattleEvent.AUTO_MODE_CHANGE);
    }

    public void recheckAuto() => autoBtn.selected = battle.isAuto;

    void onSpeedClick()
    {
        int count = DBC.constants.battleSpeeds.Length;
        if (battle.isReplay || battle.isPlayback)
        {
            battle.speedIndexReplay = Setting.battle.speedIndexReplay = (Setting.battle.speedIndexReplay + 1) % count;
            Setting.battle.save();
        }
        else
        {
            int most = Runtime.user.isGm ? count : Math.Min(count, DBC.clientConstants.speedIndexMax + 1);
            Setting.battle.speedIndex = (Setting.battle.speedIndex + 1) % most;
            Setting.battle.save();
            sys.dispatch(BattleEvent.SET_BATTLE_SPEED);
            battle.speedIndex = Setting.battle.speedIndex;
        }
        onSpeedUpdate();
    }

    void showSpeed() => speedLabel.text = $"x{strutil.SPEED_INDEXES.ElementAtOrDefault(battle.displaySpeedIndex)}";

    public void onSpeedUpdate()
    {
        showSpeed();
        sys.dispatch(BattleEvent.SPEED_CHANGE, battle.speedScale);
    }

    static void onSpeedDisableClick()
    {
        if (battle.isSpectate) View.prompt(DBC.text.spectate_speed_prompt);
    }

    static void onPushBackground()
    {
        if (Setting.user.silentPopup) doStartBackground();
        else View.confirm(DBC.text.start_background_alert, Handler.make(doStartBackground));
    }

    static void doStartBackground()
    {
        if (!View.isOpen(WINDOW_ID.RESULT)) sys.dispatch(BattleEvent.PUSH_BACKGROUND);
    }

    void onRepeatStopped()
    {
        autoBtn.node.active = hasAutoBtn = !battle.noAutoMode && !battle.isForceAuto;
        resume();
    }

    public void showOperate()
    {
        if (battle.operatingUnit != null) skillList.show(battle.operatingUnit);
    }

    public void hideSkillList() => skillList.hide();

    public void showInstruction(long endTimeMs)
    {
        if (endTimeMs != 0) Instruction.showTime(endTimeMs);
    }

    public void hideInstruction() => Instruction.hide();
    public void updateSpectator() => spectator.update();
    public void onFocusUpdate() => menu.retrieveTactic();

    /// <summary>The live room shows the battle on its stage, with everything around it.</summary>
    void resizeWindow()
    {
        SpectateRect.fit(btnLayer, battle.windowMode);
        SpectateRect.fit(startLayer, battle.windowMode);
        chatGroup.active = chatBtn.node.active = !battle.windowMode;
    }

    public void showNewChat()
    {
        if (chat.node.shown && !View.isOpen(WINDOW_ID.MANAGE)) chat.playLast();
    }

    public void showImportantChat() => chat.countImportant();
}
