using module.support;

/// <summary>
/// What the conditions of the tutorial ask windows. A window that is asked for something implements the interface and says what it
/// knows; everything else stays at "no".
/// </summary>
public interface IGuideAnswers
{
    // The monsters.
    bool isSelectedMonster(int templateId) => false;
    bool getRuneBagOpened() => false;

    // Power-up and evolution of monsters and runes.
    bool isPowerupSelected => false;
    bool isPowerupMaxReady => false;
    bool isMaterialCountGE(int count) => false;
    bool isEvolveReady => false;
    bool isEvolveSelected => false;
    bool isPowerupLevelGE(int level) => false;

    // Summoning.
    int getSelectScrollId() => 0;

    // Teams.
    bool monsterInFormation(int templateId) => false;
    int myMonsterInFormationCount => 0;
    bool supportInFormation => false;
    bool monsterInSlot(int templateId) => false;
    bool formationModified => false;
    int defenseCount => 0;
    int getTrainId() => 0;
    TeamBuilder? teamBuilder => null;

    // Results, loot and the map.
    bool isShowingChest => false;
    bool isShowExit => false;
    bool isChapterOpened(int scenarioId) => false;
}
