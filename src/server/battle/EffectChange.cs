namespace server.battle;

/// <summary>An effect as it was at that moment: it counts on while that is still being told.</summary>
readonly record struct EffectChange(Effect effect, int duration, bool hasExtra, bool isNew = false)
{
    public static EffectChange of(Effect effect, bool isNew = false) => new(effect, effect.duration, effect.hasExtra, isNew);
}
