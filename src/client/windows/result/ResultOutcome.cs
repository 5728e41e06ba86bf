using commdef;
using runtime.battle;

/// <summary>How it went: one word after one battle, a row for each of a few, a tile for each of many.</summary>
public sealed class ResultOutcome : ResultPart
{
    const double REPEATED_APPEAR_DELAY = 0.2, MULTI_APPEAR_DELAY = 0.05, firstAppearDelay = 0.1;
    const int mostRows = 5, tiles = 20, winnerSize = 72;

    static readonly int victory = Animator.id("victory"), defeated = Animator.id("defeated"), draw = Animator.id("draw");

    [Part] Animator anim;
    [Part] Text vitoryLabel;
    [Part] Box victoryGroup, defeatedGroup, repeatedGroup, multiGroup;

    public RepeatedResultRenderer[] repeatedResults { get; private set; } = [];
    public RepeatedRiftResult[] repeatedRifts { get; private set; } = [];
    MultiResultRenderer[] multiRenderers = [];

    /// <summary>So many battles have a row each.</summary>
    public static bool hasRows(BattleResult[] runs) => runs.Length <= mostRows;

    protected override void bind()
    {
        PrefabUtil.register<RepeatedResultRenderer>(PREFAB_TYPE.RENDERER, "repeated_result_renderer");
        PrefabUtil.register<RepeatedRiftResult>(PREFAB_TYPE.RENDERER, "repeated_rift_result");
        PrefabUtil.register<MultiResultRenderer>(PREFAB_TYPE.RENDERER, "multi_result_renderer");
        repeatedResults = create<RepeatedResultRenderer>(DBC.constants.defaultMultibattleCount, repeatedGroup);
        repeatedRifts = create<RepeatedRiftResult>(DBC.constants.defaultMultibattleCount, repeatedGroup);
        multiRenderers = create<MultiResultRenderer>(tiles, multiGroup);
    }

    static T[] create<T>(int count, Box parent) where T : Component
    {
        var rows = new List<T>();
        for (int i = 0; i < count && PrefabUtil.get<T>() is { } row; i++)
        {
            row.node.setParent(parent);
            row.node.active = false;
            rows.Add(row);
        }
        return [.. rows];
    }

    public void hideRows()
    {
        foreach (var row in (Component[])[.. repeatedResults, .. repeatedRifts, .. multiRenderers]) row.node.active = false;
    }

    /// <summary>Gives what it counts as.</summary>
    public BATTLE_RESULT show()
    {
        node.active = true;
        victoryGroup.active = defeatedGroup.active = repeatedGroup.active = multiGroup.active = false;
        vitoryLabel.text = DBC.text.victory;
        bool isRift = info.battleType == BATTLE_TYPE.BTL_RIFT;
        if (battle.results is { Length: > 1 } several) return showRepeated(several, isRift);
        if (battle.results is [{ score: > 0 } held] && isStand)
        {
            // It always ends at last; what counts is how long the team has held.
            vitoryLabel.text = strutil.param(DBC.text.wave_n, held.score);
            return showSingle(BATTLE_RESULT.BR_WIN);
        }
        if (battle.results is [var one]) return showSingle(isRift ? (isKill(one.rank) ? BATTLE_RESULT.BR_WIN : BATTLE_RESULT.BR_LOSE) : one.result);
        if (battle.gbossResult is { } boss)
        {
            vitoryLabel.text = DBC.text.battle_end;
            return showSingle(boss.result);
        }
        if (duel is RTAResult { result: BATTLE_RESULT.BR_WIN or BATTLE_RESULT.BR_LOSE } others && !others.has(Runtime.user.id))
        {
            vitoryLabel.text = $"<size={winnerSize}>{strutil.param(DBC.text.result_winner, others.winner.name)}</size>";
            return showSingle(BATTLE_RESULT.BR_WIN);
        }
        return duel is { } result ? showSingle(result.result) : BATTLE_RESULT.BR_NONE;
    }

    static BattleResultBase? duel => battle.gwarResult ?? battle.siegeResult ?? battle.arenaResult ?? battle.rtaResult ?? battle.aiaResult
        ?? battle.resultTest ?? battle.resultTestGwar ?? (BattleResultBase?)battle.friendlyResult;

    static bool isStand => DBC.festivalBattles.GetValueOrDefault(info.festivalBattleId)?.type == FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL;
    static bool isKill(RIFT_RANK rank) => DBC.riftTiers.GetValueOrDefault(rank)?.successKill == true;

    BATTLE_RESULT showSingle(BATTLE_RESULT result)
    {
        victoryGroup.active = result == BATTLE_RESULT.BR_WIN;
        defeatedGroup.active = result == BATTLE_RESULT.BR_LOSE;
        var (word, music) = result switch
        {
            BATTLE_RESULT.BR_WIN => (victory, Config.audio.victory),
            BATTLE_RESULT.BR_LOSE => (defeated, Config.audio.defeated),
            _ => (draw, Config.audio.draw),
        };
        anim.trigger(word);
        AudioManager.addMusic(music);
        return result;
    }

    BATTLE_RESULT showRepeated(BattleResult[] runs, bool isRift)
    {
        bool fewRuns = hasRows(runs);
        repeatedGroup.active = fewRuns;
        multiGroup.active = !fewRuns;
        if (isRift)
        {
            var records = runs.Select(static (run, i) => new RepeatedRiftRecord
            { damage = run.score, rank = run.rank, number = i + 1, isWin = run.result == BATTLE_RESULT.BR_WIN, clearMs = run.clearMs }).ToArray();
            if (fewRuns) appear(repeatedRifts, records, REPEATED_APPEAR_DELAY, static (row, record) => row.setRecord(record));
            else appear(multiRenderers, records, MULTI_APPEAR_DELAY, static (row, record) => row.setRecord(record));
        }
        else
        {
            var records = runs.Select(static run => new RepeatedRecord { clearMs = run.clearMs, number = run.number, isWin = run.result == BATTLE_RESULT.BR_WIN }).ToArray();
            if (fewRuns) appear(repeatedResults, records, REPEATED_APPEAR_DELAY, static (row, record) => row.setRecord(record));
            else appear(multiRenderers, records, MULTI_APPEAR_DELAY, static (row, record) => row.setRecord(record));
        }
        anim.trigger(fewRuns ? Trigger.Repeated : Trigger.Multi);
        AudioManager.addMusic(Config.audio.victory);
        return BATTLE_RESULT.BR_WIN;
    }

    void appear<T, R>(T[] rows, R[] records, double delay, Action<T, R?> show) where T : RunRow where R : class
    {
        for (int i = 0; i < rows.Length; i++)
        {
            rows[i].node.active = i < records.Length;
            show(rows[i], records.ElementAtOrDefault(i));
            if (i < records.Length) window.after(firstAppearDelay + i * delay, rows[i].appear);
        }
    }
}
