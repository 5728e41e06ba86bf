using pb_battle;
using runtime.battle;
using runtime.monster;
using Cast = runtime.battle.Cast;

/// <summary>Casts: their looks are chosen here, and they follow each other.</summary>
public sealed class Casts(SceneBattle scene) : BattlePart(scene)
{
    const float pause = 0.1f;

    Dictionary<int, SkillPlayerBatch> stageCastBatches = [];
    Dictionary<int, CastGroup> stageCastGroups = [];

    public override void forget()
    {
        stageCastBatches = [];
        stageCastGroups = [];
    }

    static void playBubbles(IReadOnlyList<Bubble> bubbles)
    {
        foreach (var bubble in bubbles) BubblePlayer.play(bubble);
    }

    SkillPlayerBatch getCastBatch(int stageId) =>
        stageCastBatches.TryGetValue(stageId, out var batch) ? batch : stageCastBatches[stageId] = new(Handler.make(onCastGroupEnd, stageId));

    public float playTurnCast(int stageId, CastGroup group, bool isLastCast)
    {
        var batch = getCastBatch(stageId);
        stageCastGroups[stageId] = group;
        Log.printBattle("施法组开始，调用beginBubble");
        playBubbles(group.beginBubbles);
        var first = getRole(group.casts[0].casterId);
        if (first != null) leanTo(first, group.casts[0].skillId);
        float time = first?.unit.camp == BATTLE_CAMP.ALLY ? GlobalAttackInterval.getInterval() : 0;
        for (int i = 0; i < group.casts.Length; i++)
        {
            var cast = group.casts[i];
            cast.configs = chooseConfigs(cast, stageId);
            if (cast.configs.Count == 0)
            {
                // Without any look what happens still has to happen.
                foreach (var hit in cast.hits.SelectMany(static hits => hits)) playBubbles(hit.bubbles);
                continue;
            }
            var player = new SkillPlayer(scene) { isLastKill = isLastCast && i == group.casts.Length - 1 };
            var last = cast.configs[^1];
            int hits = cast.hits.Length;
            float begin = cast.configs[0].getBeginTime();
            float end = cast.runeExtraHitIndex < 1 ? last.getEndTime(hits) : last.getEndTime(hits - 1) + SkillPlayer.EXTRA_DELAY;
            float delay = Math.Max(0, time - begin) + pause;
            BattleClock.invoke(true, delay, player.play, cast);
            time = delay + end + SkillPlayer.getCastDelay(cast, hits - 1) + last.coopAttackExtraTime;
            batch.insert(player);
        }
        Log.printBattle($"play time:{time}");
        GlobalAttackInterval.setInterval(time);
        if (group.casts.All(static cast => cast.configs.Count == 0)) onCastGroupEnd(stageId);
        return time;
    }

    void leanTo(BattleRole caster, int skillId)
    {
        if (scene.terrain is not { useCameraPush: true } terrain || !caster.unit.skillDict.TryGetValue(skillId, out var skill) || skill.template.isPassive) return;
        int[] rates = DBC.clientConstants.skillCameraPushRates;
        if (skill.number >= 1 && skill.number <= rates.Length && Random.Shared.Next(100) < rates[skill.number - 1])
            terrain.cameraFocusOn(caster.node.position, scene.outermost());
    }

    List<SkillConfig> chooseConfigs(Cast cast, int stageId)
    {
        var copy = cast.look = lookOf(cast);
        if (copy == null) return [];
        SkillConfig[] all = [.. copy.below<SkillConfig>(hidden: true)];
        if (all.Length < 2 || copy.get<SkillConfigOrder>() is not { } order) return [.. all];
        return [.. order.choose(all, cast.hits.Length, battle.getStage(stageId)?.phase ?? 0)];
    }

    Node? lookOf(Cast cast)
    {
        if (getRole(cast.casterId) is { } caster && DBC.skills.TryGetValue(cast.skillId, out var template))
        {
            string name = template.isExternal ? template.effect
                : strutil.param(new MonsterSkill(cast.skillId, caster.unit.templateId).effect, caster.unit.template.modalName);
            if (!template.isExternal && name != "" && caster.unit.stance != 0) name += "_stance";
            string folder = template.isExternal ? "external" : caster.unit.template.skillUri;
            if (!string.IsNullOrEmpty(name) && PrefabHelper.getPrefab(PREFAB_TYPE.SKILL, $"{folder}/{name}") != null)
                return PrefabHelper.get(PREFAB_TYPE.SKILL, $"{folder}/{name}", node);
        }
        return PrefabHelper.get(PREFAB_TYPE.SKILL, Config.battle.defaultSkillPrefab, node);
    }

    public void onUnitSkillComplete(Cast cast)
    {
        if (cast.look is { alive: true } look) PrefabHelper.free(look);
        // What has come from the server already may send it to another stage later.
        int stageId = battle.getUnit(cast.casterId)?.stageId ?? 0;
        foreach (var batch in stageCastBatches.Where(pair => stageId == 0 || pair.Key == stageId).Select(static pair => pair.Value).ToArray())
            batch.remove(cast.playerId);
    }

    void onCastGroupEnd(int stageId)
    {
        if (!stageCastGroups.Remove(stageId, out var group)) return;
        Log.printBattle($"{stageId}的施法组结束，调用endBubble");
        playBubbles(group.endBubbles);
    }

    public float playFailedCast(CastFailed cast)
    {
        playBubbles(cast.BeginBubbleList);
        if (getRole(cast.CasterId) is not { } caster)
        {
            playBubbles(cast.EndBubbleList);
            return 0;
        }
        if (caster.unit.skillDict.GetValueOrDefault(cast.SpellId) is { number: > 1 })
            BubblePlayer.play(new BubbleEntity(cast.CasterId, BUBBLE_TYPE.SKILL) { value = cast.SpellId });
        float length = caster.playFailed();
        BattleClock.invoke(true, length, playBubbles, cast.EndBubbleList);
        return length;
    }

    public bool isPlaying(int stageId) => stageCastGroups.ContainsKey(stageId);

    public void removeBlock(int stageId)
    {
        if (stageCastBatches.TryGetValue(stageId, out var batch)) batch.forceComplete();
    }
}
