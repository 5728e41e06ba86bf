using commdef;

public sealed partial class CanvasBattle
{
    const double alertTime = 4;

    static bool isSurvival =>
        type == BATTLE_TYPE.BTL_FESTIVAL && DBC.festivalBattles.GetValueOrDefault(battle.info.festivalBattleId)?.type == FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL;

    public void showWave(int index)
    {
        if (!isSurvival) showSpawn(index + 1);
    }

    public void showSpawn(int wave)
    {
        startLayer.active = true;
        this.wave.showWave(wave);
    }

    public void showProgress()
    {
        var text = DBC.text;
        int run = Runtime.continuous?.curCount ?? 0;
        if (type is BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_DUNGEON or BATTLE_TYPE.BTL_ATTRGEON or BATTLE_TYPE.BTL_RELIGEON)
            progressLabel.text = strutil.param(text.run_n_wave_m, run, battle.stageNum);
        else if (type == BATTLE_TYPE.BTL_TOWER) progressLabel.text = strutil.param(text.floor_n_wave_m, battle.info.floor, battle.stageNum);
        else if (type is BATTLE_TYPE.BTL_RIFT or BATTLE_TYPE.BTL_RAID) progressLabel.text = strutil.param(text.run_n, run);
    }

    public void showTurn()
    {
        if (isSurvival)
        {
            int limit = DBC.festivalSurvivalBattles.GetValueOrDefault(battle.info.festivalBattleId)?.limitTurn ?? 0;
            progressLabel.text = strutil.param(DBC.text.turn_limit_n, Math.Max(0, limit - battle.allyTurnCount));
        }
        else if (type == BATTLE_TYPE.BTL_GUILDBOSS) progressLabel.text = strutil.param(DBC.text.boss_turn_n, battle.bossTurnCount);
    }

    public void updateCondition() => trainBoard.showTrain(battle.info.trainId, battle.stageNum);

    public void checkAttrTooltip() => attrBtn.node.active = type is BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_TRAIN && !repeats;

    public void changeEnvrionment(RTA_ENV environment) => rtaClock.curEnv = environment;

    /// <summary>Each day and night is announced with what it changes.</summary>
    public void turnStart(int turn)
    {
        if (!rtaGroup.shown) return;
        rtaClock.setTurn(turn);
        var rules = DBC.rtaSeasonConstants.daynight;
        if (rules.dayNightTurns < 1 || turn % rules.dayNightTurns != 1 % rules.dayNightTurns) return;
        int k = turn / (2 * rules.dayNightTurns) + 1;
        string? text = battle.getStage(battle.myStageId)?.rtaEnv switch
        {
            RTA_ENV.RE_NIGHT => strutil.param(DBC.text.rta_alert_night, (int)(k * rules.nightDamageIncreaseBase + rules.nightDamageIncreasePerTimes * k * (k + 1) / 2f)),
            RTA_ENV.RE_DAY => strutil.param(DBC.text.rta_alert_day, k * rules.dayAccuracyIncrease),
            _ => null,
        };
        if (text == null) return;
        rtaAlert.show(text);
        cancel(hideAlert);
        later(alertTime, hideAlert);
    }

    void hideAlert() => rtaAlert.hide();
}
