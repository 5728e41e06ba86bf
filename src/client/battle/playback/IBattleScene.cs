using commdef;
using pb_battle;
using runtime.battle;
using Unit = runtime.battle.Unit;

/// <summary>What the players of frames ask of the scene. Times are in seconds.</summary>
public interface IBattleScene
{
    /// <summary>The place is loaded.</summary>
    bool isReady { get; }

    void playBubble(Bubble bubble, Unit? caster = null);
    void addStagePlayer(int stageId);

    void initTerrain(int sceneId, int stageIndex);
    void initUnits(int stageId, bool isRecover);
    void initEnvironment(RTA_ENV environment);
    void changeEnvironment(RTA_ENV environment);
    void showProgress();

    float playStageEnter(int stageId, bool noAnimation);
    float delaySpawnEnemy(int stageId, bool noAnimation);
    float playStageOver(int stageId);
    void showVictoryMotion(int stageId, bool isWin);
    void recoverAlly(int stageId);
    void clearStage(int stageId);
    void clearUnits();

    /// <summary>Somebody is still dying or reviving, or casts are still playing; for a certain fighter only that one counts.</summary>
    bool isStageBlocking(int stageId, int unitId);
    void removeBlock(int stageId);

    float playTurnCast(int stageId, CastGroup cast, bool isLastCast);
    float playFailedCast(int stageId, CastFailed cast);
    void turnUnit(int unitId);
    void unturnUnit(int unitId);
    void fadeBuff(int unitId, BUFF_TYPE buff);

    void switchStage(int unitId);
    void swapUnit(int stageId, int unitId);
    void switchStance(int unitId, int stance);
    bool isUnitStancing(int stageId);

    void showUnitBars(int stageId);
    void showSkillBar();
    void hideSkillBar();
    void showAuto();
    void hideIndicators();
    void unselectUnit();
}
