using commdef;

namespace server.battle;

enum HitKind { normal, critical, glancing }

/// <summary>What could not take hold.</summary>
enum Withstood { resisted, immune }

/// <summary>What else can be said about it.</summary>
[Flags]
enum Remark { none = 0, shielded = 1, untouchable = 2, healPrevented = 4, buffRemoved = 8, debuffRemoved = 16 }

/// <summary>Something that came to a fighter, or left it.</summary>
readonly record struct EffectChange(Effect effect, bool isNew, bool isGone, int duration, bool hasExtra);

/// <summary>What one step did to one fighter, and how it stood right after.</summary>
sealed class Outcome
{
    public int unit { get; }
    public Vitals vitals { get; }
    public bool died { get; init; }
    public (int damage, HitKind kind)? hit { get; init; }
    public int heal { get; init; }
    public int regrowth { get; init; }
    public (int damage, int caster)? burn { get; init; }
    public Withstood? withstood { get; init; }
    public bool? gaugeRose { get; init; }
    public Remark remarks { get; init; }
    public IReadOnlyList<EffectChange> changes { get; init; } = [];
    /// <summary>A skill that was used, and how many turns it takes now.</summary>
    public (int number, int cooldown)? recovery { get; init; }

    public Outcome(Fighter fighter) => (unit, vitals) = (fighter.id, fighter.vitals);
}
