using commdef;
using runtime.battle;

/// <summary>What the players of frames ask of the controls around the scene.</summary>
public interface IBattleControls
{
    void init();
    void initUI();
    void showUI();
    void hideUI();
    void setUIVisible(bool visible);
    void maskFadeIn(float seconds);
    void maskFadeOut(float seconds);

    void showWave(int index);
    void updateCondition();
    void showProgress();
    void showTurn();
    void resetSkada();
    void recheckAuto();
    void checkAttrTooltip();
    void changeEnvrionment(RTA_ENV environment);
    void turnStart(int turn);

    /// <summary>A countdown until the server's time; none for 0.</summary>
    void showInstruction(long endTimeMs);
    void hideInstruction();
    void showOperate();
    void hideSkillList();

    void removeBars();
    void addBars();
    void setReserveUnit(Unit unit);
}
