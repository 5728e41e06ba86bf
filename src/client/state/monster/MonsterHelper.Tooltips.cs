/*
 * Builds tooltip texts from DBC rows and the player's current state in Runtime. The buff tooltips
 * start from getSkillBuffs; the ones for energy and drops begin with a fixed line, add one for
 * each factor that applies and join them with line breaks. Nothing is cached, so a text is only as
 * fresh as its call. Runtime.user and Runtime.tech must be set where they are read, while
 * Runtime.payment and Runtime.dungeon may be null.
 */
using commdef;
using dbc;
using module.support;
using runtime.common;

/// <summary>Texts that explain awakening, what a battle costs, and what raises its drops.</summary>
public static partial class MonsterHelper
{
    /// <summary>What a skill can put on somebody.</summary>
    public static TooltipItemData[] explainBuffs(SkillTemplate skill) =>
        [.. getSkillBuffs(skill).Select(static type => DBC.buffs[type]).Select(static buff => new TooltipItemData
    {
        name = buff.name, description = buff.description, icon = Atlas.symbol?.get(buff.icon),
        extra = buff.category == BUFF_CATEGORY.BFC_SPECIAL ? strutil.param(DBC.text.in_brackets, DBC.text.unremovable) : null,
    })];

    /// <summary>
    /// The meaning of awakenEffectParam1 depends on the effect: for AE_IMPROVE_SPELL it is a
    /// position in template.skills counted from 1, so 2 names skills[1]; for AE_GAIN_LEADER_SPELL
    /// it is a key of DBC.skillLeaders.
    /// </summary>
    public static string getAwakeStr(MonsterTemplate template)
    {
        var effect = template.awakenEffect;
        if (effect == AWAKEN_EFFECT.AE_NONE) return DBC.text.s6_effect_none;
        string pattern = DBC.getDefname(DEFNAMES.AWAKEN_EFFECT, effect);
        // Other effects take their number from DBC.awakenEffects; without a row there the pattern
        // is returned unformatted.
        return effect switch
        {
            AWAKEN_EFFECT.AE_IMPROVE_SPELL => strutil.format(pattern, DBC.skills[template.skills[template.awakenEffectParam1 - 1]].name),
            AWAKEN_EFFECT.AE_GAIN_LEADER_SPELL => strutil.format(pattern, DBC.skillLeaders[template.awakenEffectParam1].name),
            _ => DBC.awakenEffects.TryGetValue(effect, out var row) ? strutil.format(pattern, row.param) : pattern
        };
    }

    /// <summary>Why a battle costs so much energy.</summary>
    public static string getEnergyTooltip(BATTLE_TYPE battleType)
    {
        var text = DBC.text;
        List<string> lines = [text.prepare_cost_desc];
        for (int star = 2; star <= 5; star++) lines.Add(strutil.param(text.prepare_cost_by_monster_desc, DBC.energyCosts[star].cost, star));
        lines.Add(strutil.param(text.prepare_cost_by_ai_desc, DBC.monsterConstants.aiCostEnergy));
        int tech = DBC.clientConstants.scenarioEnergyTechId;
        // The level is bound only when it is above 0, which keeps an unlearned tech from being
        // looked up in techLevelGlory. The "or" belongs to the pattern, so the level test applies
        // to both battle types.
        if (battleType is BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_TOWER && Runtime.tech.getTechLevel(Runtime.user.id, tech) is > 0 and var level)
            lines.Add(strutil.param(text.prepare_cost_scenario_desc, DBC.techLevelGlory[DBC.gloryTeches[tech].effect][level].param));
        // At a fair everybody pays the full price.
        if (battleType is not (BATTLE_TYPE.BTL_NONE or BATTLE_TYPE.BTL_TRAIN or BATTLE_TYPE.BTL_FESTIVAL)
            && Runtime.user.buffCenter.getEnergyReducePct(battleType) is > 0 and var percent)
            lines.Add(strutil.param(text.prepare_cost_buff_desc, percent));
        return string.Join('\n', lines);
    }

    public static string getMFTooltip(TeamBuilder team, bool useSuperdrop, bool onlyMonster, SCHOOL school, BATTLE_TYPE battleType, DUNGEON_TYPE dungeonType) =>
        getMFTooltip([team], useSuperdrop, onlyMonster, school, battleType, dungeonType);

    /// <summary>What raises or lowers the drops of a battle, and by how much.</summary>
    public static string getMFTooltip(TeamBuilder[] teams, bool useSuperdrop, bool onlyMonster, SCHOOL school, BATTLE_TYPE battleType, DUNGEON_TYPE dungeonType)
    {
        var text = DBC.text;
        List<string> lines = [text.prepare_mf_desc];
        // Only a rate of 0 is left out; a negative one still gets its line.
        foreach (var team in teams)
            foreach (var monster in team.getTrimedMonsters())
                if (team.getMF(monster) is not 0 and var rate) add(monster.template.fullname, rate);
        // onlyMonster drops the player's buffs, guild tech and cards, but the lucky charm and the
        // heroic mode below are still listed.
        if (!onlyMonster)
        {
            if (Runtime.user.buffCenter.getMf(school, battleType) is > 0 and var buff) add(text.userbuff, buff);
            if (Runtime.tech.getAdditionalMF() is > 0 and var guild) add(DBC.guildTeches[DBC.clientConstants.mfTechId].name, guild);
            foreach (var card in Runtime.payment?.runningCards ?? []) add(card.name, card.mfRateUp);
        }
        if (useSuperdrop) add(text.luckycharm, DBC.constants.luckycharmMfAdditional);
        // A null anywhere along the chain fails the "> 0" test, so no line is added. A decrease of
        // 20 is passed on as "-20".
        if (Runtime.dungeon?.heroicDict.GetValueOrDefault(dungeonType)?.getDecreaseMF() is > 0 and var decrease) add(text.heroic_mode, $"-{decrease}");
        return string.Join('\n', lines);

        // percent is an object because callers pass numbers as well as the text with the minus
        // sign.
        void add(string from, object percent) => lines.Add(strutil.param(text.prepare_mf_x_from_n, from, percent));
    }
}
