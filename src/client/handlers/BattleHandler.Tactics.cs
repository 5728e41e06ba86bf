using commdef;
using module.service;
using runtime.battle;

namespace module.handler;

/// <summary>Whom the monsters attack and protect by themselves is kept by the mode that is fought.</summary>
public sealed partial class BattleHandler
{
    [Inject] readonly DungeonService dungeonService;
    [Inject] readonly AttrgeonService attrgeonService;
    [Inject] readonly ReligeonService religeonService;
    [Inject] readonly RaidService raidService;
    [Inject] readonly RiftService riftService;

    void listenToTactics()
    {
        sys.listen(DungeonEvent.SAVE_HEROIC_OPTION, onSaveDungeonHeroicOption);
        sys.listen(DungeonEvent.SAVE_ENEMY_FOCUS, onSaveDungeonEnemyFocus);
        sys.listen(DungeonEvent.SAVE_ALLY_FOCUS, onSaveDungeonAllyFocus);
        sys.listen(AttrgeonEvent.SAVE_ENEMY_FOCUS, onSaveAttrgeonEnemyFocus);
        sys.listen(AttrgeonEvent.SAVE_ALLY_FOCUS, onSaveAttrgeonAllyFocus);
        sys.listen(ReligeonEvent.SAVE_ENEMY_FOCUS, onSaveReligeonEnemyFocus);
        sys.listen(ReligeonEvent.SAVE_ALLY_FOCUS, onSaveReligeonAllyFocus);
        sys.listen(RiftEvent.SAVE_ALLY_FOCUS, onSaveRiftAllyFocus);
        sys.listen(RaidEvent.SAVE_ALLY_FOCUS, onSaveRaidAllyFocus);
    }

    void onSaveDungeonHeroicOption(DUNGEON_TYPE type) => dungeonService.setHeroicOption(type,
        [.. Runtime.dungeon.heroicDict[type].options.Where(static option => option.enabled).Select(static option => option.number)]);

    void onSaveDungeonEnemyFocus(AutoTactic tactic) => dungeonService.setEnemyFocus(tactic);
    void onSaveDungeonAllyFocus(int allyId) => dungeonService.setAllyFocus(allyId);
    void onSaveAttrgeonEnemyFocus(AutoTactic tactic) => attrgeonService.setEnemyFocus(tactic);
    void onSaveAttrgeonAllyFocus(int allyId) => attrgeonService.setAllyFocus(allyId);
    void onSaveReligeonEnemyFocus(AutoTactic tactic) => religeonService.setEnemyFocus(tactic);
    void onSaveReligeonAllyFocus(int allyId) => religeonService.setAllyFocus(allyId);
    void onSaveRiftAllyFocus(int allyId) => riftService.setAllyFocus(allyId);
    void onSaveRaidAllyFocus(int allyId) => raidService.setAllyFocus(allyId);
}
