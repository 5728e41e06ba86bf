using commdef;

namespace setting.game;

public sealed class BlockDict : SerializableDict<long, string>;
public sealed class IntStrDict : SerializableDict<int, string>;
public sealed class DungeonRepeatDict : SerializableDict<DUNGEON_TYPE, int>;
public sealed class CommonRepeatDict : SerializableDict<int, int>;
public sealed class AttrgeonDict : SerializableDict<SCHOOL, int>;
public sealed class SellConfigDict : SerializableDict<int, SellConfig>;
public sealed class SellExclusiveDict : SerializableDict<int, SellExclusive>;
