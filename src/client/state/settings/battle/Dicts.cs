using commdef;

namespace setting.battle;

public sealed class IntIntMap : SerializableDict<int, int>;
public sealed class BattleFormations : SerializableDict<BATTLE_SCENE, Formation>;
public sealed class DungeonFormations : SerializableDict<DUNGEON_TYPE, Formation>;
public sealed class FestivalFormations : SerializableDict<string, Formation>;
public sealed class Formations : SerializableDict<int, Formation>;
public sealed class DifficultyDict : SerializableDict<int, DIFFICULTY>;
public sealed class TowerDiffDict : SerializableDict<int, TOWER_DIFFICULTY>;
