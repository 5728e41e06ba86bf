using commdef;
using runtime.common;

/// <summary>Finds the most urgent window that has not been shown yet.</summary>
static class HallSchedule
{
    const int lastChildYear = 17;

    /// <param name="recover">What the player may confirm if a battle was interrupted.</param>
    /// <param name="shut">Rewards that could not be shown. They must not hold up the rest.</param>
    public static (WINDOW_ID window, object? param) next(bool isFirstEnter, Handler recover, HashSet<WINDOW_ID> shut)
    {
        if (Config.server is { check_addiction: true })
        {
            if (Runtime.addiction?.info is not { } info) return (WINDOW_ID.REALNAME, null);
            if (!Runtime.addiction.alerted && timeutil.getAge(Runtime.time.utc, info.cardNum) <= lastChildYear)
            {
                Runtime.addiction.alerted = true;
                return (WINDOW_ID.CHILD, null);
            }
        }
        if (Runtime.loot is { packs: [var pack, ..] packs })
        {
            packs.RemoveAt(0);
            return (WINDOW_ID.LOOT, pack);
        }
        if (Runtime.user is { levelUped: true } user)
        {
            user.levelUped = false;
            return (WINDOW_ID.LEVELUP, null);
        }
        if (Runtime.rta is { news: { } news } rta)
        {
            rta.news = null;
            return (WINDOW_ID.ALERT, new AlertData { content = news, onOK = Handler.make(hearOfDuel) });
        }
        // Talks about a lesson wait until it was fought to its end.
        if (Runtime.battle is { recoverType: BATTLE_TYPE.BTL_TRAIN } lesson) return ask(lesson, recover);
        if (HallDialogs.find(isFirstEnter) is { } dialog) return (WINDOW_ID.DIALOG, dialog);
        if (Runtime.reward is { } reward && rewards(reward).FirstOrDefault(one => !shut.Contains(one.window)) is { window: not WINDOW_ID.NONE } found) return found;
        if (Runtime.quest?.tryGetNewTrophy() is { } trophy) return (WINDOW_ID.NEWTROPHY, trophy);
        if (Runtime.battle is { recoverType: not BATTLE_TYPE.BTL_NONE } battle) return ask(battle, recover);
        return (WINDOW_ID.NONE, null);
    }

    /// <summary>Asks once. There is one answer: whoever closes the question goes back into the battle.</summary>
    static (WINDOW_ID window, object? param) ask(runtime.battle.Data battle, Handler recover)
    {
        string name = DBC.getDefname(DEFNAMES.BATTLE_TYPE, battle.recoverType);
        battle.recoverType = BATTLE_TYPE.BTL_NONE;
        return (WINDOW_ID.ALERT, new AlertData { content = strutil.param(DBC.text.battle_n_recover_dialog, name), onOK = recover });
    }

    static void hearOfDuel() => sys.dispatch(UserEvent.SETTING_SAVE, runtime.reward.Seen.setting, nameof(WINDOW_ID.RTA));

    static IEnumerable<(WINDOW_ID window, object? param)> rewards(runtime.reward.Data reward)
    {
        if (reward.punchin is { firstLogin: true }) yield return (WINDOW_ID.PUNCHIN, null);
        if (reward.getUnwatchedCheckin() is { } checkin) yield return (WINDOW_ID.CHECKIN, checkin.id);
        if (reward.arena != null) yield return (WINDOW_ID.TALLYARENA, null);
        if (reward.gwar != null) yield return (WINDOW_ID.TALLYGWAR, null);
        if (reward.siege != null) yield return (WINDOW_ID.TALLYSIEGE, null);
        if (reward.guildboss != null) yield return (WINDOW_ID.TALLYGUILDBOSS, null);
        if (reward.rta != null) yield return (WINDOW_ID.TALLYRTA, null);
    }
}
