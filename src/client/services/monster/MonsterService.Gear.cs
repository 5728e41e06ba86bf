using runtime.monster;
using runtime.relic;
using runtime.rune;

namespace module.service;

/// <summary>
/// The server names all that a monster wears. What is new or gone moves out of the bags of runes and relics or back. Gear that
/// another monster has taken over meanwhile stays there: its message may come first.
/// </summary>
public sealed partial class MonsterService
{
    static void updateRuneDict(Monster monster, IReadOnlyList<int> runeIds)
    {
        var before = monster.runes.Values.ToArray();
        monster.updateRuneIds(runeIds);
        foreach (var (old, rune) in before.Zip(monster.runes.Values.ToArray()))
        {
            if (old == rune) continue;
            if (old != null) takeOff(monster, old);
            if (rune == null) continue;
            rune.equipMonster = monster.id;
            Runtime.rune.bag.remove(rune.id);
            sys.dispatch(RuneNotification.UPDATE, rune);
        }
    }

    static void updateRelicDict(Monster monster, IReadOnlyList<int> relicIds)
    {
        var before = monster.relics.Values.ToArray();
        monster.updateRelicIds(relicIds);
        foreach (var (old, relic) in before.Zip(monster.relics.Values.ToArray()))
        {
            if (old == relic) continue;
            if (old != null) takeOff(monster, old);
            if (relic == null) continue;
            relic.equipMonster = monster.id;
            Runtime.relic.bag.remove(relic.id);
            sys.dispatch(RelicNotification.UPDATE, relic);
        }
    }

    static void takeOff(Monster monster, Rune rune)
    {
        if (rune.equipMonster != monster.id || Runtime.rune.all.get(rune.id) != rune) return;
        Runtime.rune.bag.add(rune);
        sys.dispatch(RuneNotification.UPDATE, rune);
    }

    static void takeOff(Monster monster, Relic relic)
    {
        if (relic.equipMonster != monster.id || Runtime.relic.all.get(relic.id) != relic) return;
        Runtime.relic.bag.add(relic);
        sys.dispatch(RelicNotification.UPDATE, relic);
    }
}
