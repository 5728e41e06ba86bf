using commdef;
using dbc;

namespace runtime.monster;

/// <summary>A monster whose details are shown, and from where.</summary>
public sealed class PlacedMonster(Monster monster, MONPLACE place)
{
    public Monster monster = monster;
    public MONPLACE place = place;
}

/// <summary>Asks for one of several monsters.</summary>
public sealed class MonbagData
{
    public string title;
    public MONPLACE status;
    /// <summary>Below 1 for none.</summary>
    public int defaultSelectId;
    public int defaultSelectPreset = -1;
    /// <summary>Null for those in the bag.</summary>
    public List<Monster>? monsters;
    public Callback<Monster>? callback;
    public Callback? onClose;
    public bool autoClose;
}

public sealed class DeckMonster
{
    public Monster monster;
    public bool defeated;
}

public sealed class RuntimeDeck
{
    public int deckId;
    public Monster[] monsters;
}

/// <summary>A place in the list of wishes; template 0 for an empty one.</summary>
public sealed class MonsterWishVO
{
    public SCHOOL school;
    public int star, templateId;
}

/// <summary>A kind of monster to wish for.</summary>
public sealed class MontemplateSelection(int tid)
{
    public int id = tid;
    public MonsterTemplate template = DBC.monsters[tid];
    /// <summary>Can no longer be chosen.</summary>
    public bool inactive;
}
