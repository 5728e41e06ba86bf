/*
 * Holds the player's standing in Runtime.dungeon: progress, records, clear rewards, focus and
 * heroic options, each by dungeon type. S_INIT fills a new object and S_UPDATE changes the parts
 * it carries, both using the same keep methods. The set methods only send the player's wishes; the
 * stored values change when the server sends them back.
 */
using commdef;
using op;
using pb_dungeon;
using runtime.battle;

namespace module.service;

/// <summary>How far the player has come, and how he wants to fight.</summary>
public sealed partial class DungeonService
{
    static void initHandler(S_INIT message)
    {
        Runtime.dungeon = new();
        foreach (var progress in message.ProgressList) dungeons.progresses[progress.Type] = progress.Floor;
        foreach (var level in message.MultibattleLevelList) dungeons.multiLevels[level.Type] = level.Level;
        foreach (var time in message.BestTimeList) dungeons.setRecord(time.Type, time.Floor, time.ClearMs);
        foreach (var reward in message.ClearRewardList) dungeons.addReward(reward.Type, reward.Floor);
        foreach (var focus in message.EnemyFocusList) keep(focus);
        foreach (var focus in message.AllyFocusList) keep(focus);
        // Each type that has heroic options gets its entry before the sent ones are applied,
        // because keep ignores a type without an entry.
        foreach (var type in DBC.dungeonHeroicOptions.Keys) dungeons.heroicDict[type] = new(type);
        foreach (var heroic in message.HeroicInfoList) keep(heroic);
    }

    /// <summary>
    /// One message may carry several parts, and each is stored before it is announced. The ally
    /// focus stands last, since its absence ends the method.
    /// </summary>
    static void updateHandler(S_UPDATE message)
    {
        if (message.HasProgress)
        {
            dungeons.progresses[message.Progress.Type] = message.Progress.Floor;
            dungeons.setProgressUpdated(message.Progress);
            announceProgress();
        }
        if (message.HasClearReward)
        {
            dungeons.addReward(message.ClearReward.Type, message.ClearReward.Floor);
            sys.dispatch(DungeonNotification.PROGRESS_UPDATE);
        }
        if (message.HasMultibattleLevel) dungeons.multiLevels[message.MultibattleLevel.Type] = message.MultibattleLevel.Level;
        if (message.HasHeroicInfo) keep(message.HeroicInfo);
        if (message.HasEnemyFocus)
        {
            keep(message.EnemyFocus);
            announceFocus(BattleNotification.ENEMY_FOCUS_UPDATE);
        }
        if (!message.HasAllyFocus) return;
        keep(message.AllyFocus);
        sys.dispatch(BattleNotification.ALLY_FOCUS_UPDATE);
    }

    /// <summary>
    /// Both lists are replaced as a whole, so a list that arrives empty clears the earlier choice.
    /// </summary>
    static void keep(EnemyFocus focus)
    {
        var tactic = dungeons.getTactic(focus.Type);
        (tactic.final, tactic.mid) = ([.. focus.BossFocusList], [.. focus.MidbossFocusList]);
    }

    static void keep(AllyFocus focus) => dungeons.getTactic(focus.Type).focusAlly = focus.MonsterId;

    static void keep(HeroicInfo heroic)
    {
        if (!dungeons.heroicDict.TryGetValue(heroic.Type, out var kept)) return;
        kept.enable = heroic.Enable;
        // The message lists all options that are on, so the old ones are cleared first. If 1 and 3
        // were on and the list holds only 2, then only 2 is on afterwards; without this step all
        // three would be.
        kept.disableAll();
        foreach (int number in heroic.OptionList) kept.enableOption(number);
    }

    /// <param name="options">The numbers of those that are switched on.</param>
    public void setHeroicOption(DUNGEON_TYPE type, List<int> options) =>
        send(OPCODE.DUNGEON_C_SET_HEROIC_OPTION, C_SET_HEROIC_OPTION.CreateBuilder().SetType(type).AddRangeOption(options).Build());

    /// <summary>
    /// The dungeon type is taken from the current battle, so this makes sense only in a battle of
    /// this mode. Midboss and boss choices travel together, as keep also replaces both.
    /// </summary>
    public void setEnemyFocus(AutoTactic tactic) => send(OPCODE.DUNGEON_C_SET_ENEMY_FOCUS, C_SET_ENEMY_FOCUS.CreateBuilder().SetEnemyFocus(
        EnemyFocus.CreateBuilder().SetType(battle.info.dungeonType).AddRangeMidbossFocus(tactic.mid).AddRangeBossFocus(tactic.final)).Build());

    public void setAllyFocus(int allyId) => send(OPCODE.DUNGEON_C_SET_ALLY_FOCUS, C_SET_ALLY_FOCUS.CreateBuilder().SetAllyFocus(
        AllyFocus.CreateBuilder().SetType(battle.info.dungeonType).SetMonsterId(allyId)).Build());

    static void setHeroicOptionHandler(S_SET_HEROIC_OPTION answer) => succeeded(answer, answer.Result);
    static void setEnemyFocusHandler(S_SET_ENEMY_FOCUS answer) => succeeded(answer, answer.Result);
    static void setAllyFocusHandler(S_SET_ALLY_FOCUS answer) => succeeded(answer, answer.Result);
}
