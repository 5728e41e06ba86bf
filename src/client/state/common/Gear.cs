namespace runtime.common;

/// <summary>A rune or a relic. All who show one of the player's share the object, so a change is seen everywhere.</summary>
public abstract class Gear
{
    /// <summary>0 for one that the player does not have.</summary>
    public int id;
    /// <summary>Came during play and has not been looked at.</summary>
    public bool isNew;
    /// <summary>Who wears it; 0 for nobody.</summary>
    public int equipMonster;
    /// <summary>Put on in a plan that is not saved.</summary>
    public bool tempEquiped;
    public int mark;

    /// <summary>Where a monster wears it, counted from 0.</summary>
    public abstract int place { get; }

    /// <summary>The gold that taking it off costs now.</summary>
    public int unequipPrice => Runtime.user.buffCenter.isFreeUnequip() ? 0 : usualUnequipPrice;
    protected abstract int usualUnequipPrice { get; }
}
