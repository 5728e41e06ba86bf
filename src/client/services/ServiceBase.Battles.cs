using dbc;
using pb_common;
using runtime.battle;
using runtime.monster;
using setting.battle;

namespace module;

/// <summary>What the services of all battle modes share when they prepare a battle.</summary>
public abstract partial class ServiceBase
{
    /// <summary>The team as the server wants it: without empty slots, and with the lent monster in its place.</summary>
    protected static FormationMonster[] parseFormation(Formation formation, AidInfo? aidInfo)
    {
        var members = new List<FormationMonster>();
        for (int i = 0; i < formation.monsters.Length; i++)
        {
            var member = FormationMonster.CreateBuilder().SetPosition(i + 1);
            if (i == aidInfo?.position)
            {
                // When the same team goes out once more, he may have helped for today, or be out of reach with his owner.
                if (Runtime.aid?.getAid(aidInfo.aidId) is { aidData.used: false }) members.Add(member.SetAidId(aidInfo.aidId).Build());
            }
            else if (formation.monsters[i] != 0) members.Add(member.SetMonsterId(formation.monsters[i]).Build());
        }
        return [.. members];
    }

    /// <summary>Everything that shows when this monster fights, also the monsters that it may summon.</summary>
    protected static List<PreloadItem> getMonsterPreloadItems(MonsterTemplate template)
    {
        var items = new List<PreloadItem>();
        addItems(template, items, []);
        return items;
    }

    /// <param name="open">Monsters that summon each other are listed once.</param>
    static void addItems(MonsterTemplate template, List<PreloadItem> items, HashSet<int> open)
    {
        if (!open.Add(template.id)) return;
        items.Add(new(PREFAB_TYPE.CHARACTER, template.getPrefabName(), 1, false));
        items.Add(new(PREFAB_TYPE.EFFECT, template.skillUri, 0, true));
        foreach (int id in template.getPossibleSkills())
        {
            if (DBC.skillResources.TryGetValue(id, out var resource))
                foreach (int summoned in resource.monsters)
                    if (summoned != 0) addItems(DBC.monsters[summoned], items, open);
            var skill = new MonsterSkill(id, template.id);
            if (skill.effect == "") continue;
            string effect = $"{template.skillUri}/{skill.effect}";
            items.Add(new(PREFAB_TYPE.SKILL, effect, 1, false));
            if (skill.template.hasStanceEffect) items.Add(new(PREFAB_TYPE.SKILL, effect + "_stance", 1, false));
        }
        open.Remove(template.id);
    }

    /// <summary>The numbers and words that float up in a battle, and what holds them.</summary>
    protected static IEnumerable<PreloadItem> getBubbleItems() => DBC.bubbles.Values.Select(static row => row.prefab).Prepend("beat_hook").Distinct()
        .Select(static name => new PreloadItem(PREFAB_TYPE.NUMBEAT, name, 5, false));

    protected static PreloadItem[] duplicatePreloadRemove(IEnumerable<PreloadItem> items) => [.. items.DistinctBy(static i => $"{i.type}/{i.name}")];

    protected static List<UsingMonster> createUsingMonsters(IEnumerable<ResultMonster> monsters) => [.. monsters.Select(static m => new UsingMonster(m))];

    /// <summary>The battle is watched from another player's side.</summary>
    protected static void updateSpectateData(SpectateCommon common)
    {
        var battle = Runtime.battle;
        battle.isSpectate = true;
        battle.noAutoMode = true;
        (battle.myUserId, battle.watchedName) = (common.UserId, strutil.foreign(common.UserName));
        battle.speedIndex = common.Speed;
    }

    protected static void updateReplayData(long userId)
    {
        var battle = Runtime.battle;
        battle.isReplay = true;
        battle.noAutoMode = true;
        battle.myUserId = userId;
        battle.speedIndexReplay = Setting.battle.speedIndexReplay;
    }
}
