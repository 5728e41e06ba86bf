using System.Text.Json.Serialization;
using commdef;

namespace setting.battle;

/// <summary>A team saved under a number.</summary>
[method: JsonConstructor]
public sealed class Deck()
{
    /// <summary>From 1, within its kind.</summary>
    public int id;
    public BATTLE_TYPE type;
    /// <summary>The type of the dungeon or the boss of the rift.</summary>
    public int param;
    /// <summary>Slot of the leader; -1 for none.</summary>
    public int leader;
    /// <summary>By slot, 0 for an empty one.</summary>
    public int[] monsters = [];

    public Deck(int id, BATTLE_TYPE type, int param, int length) : this()
    {
        (this.id, this.type, this.param) = (id, type, param);
        monsters = new int[length];
    }

    public bool empty => Array.TrueForAll(monsters, static m => m == 0);
}
