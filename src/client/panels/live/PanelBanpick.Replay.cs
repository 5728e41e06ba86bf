using runtime.rta;

/// <summary>Plays a choice again that was made long ago, at a pace of its own, and then goes on to the battle.</summary>
public sealed partial class PanelBanpick
{
    /// <summary>When which slots of whom are filled. The next ones shine as soon as all of a turn are.</summary>
    static readonly (double at, bool first, int slot)[] picks =
    [
        (1, true, 1), (2.5, false, 1), (3, false, 2), (4.5, true, 2), (5, true, 3), (6.5, false, 3),
        (7.5, true, 4), (9, false, 4), (9.5, false, 5), (11, true, 5), (11.5, true, 6), (13, false, 6),
    ];
    const double ban = 14, reserve = 15, leader = 16;

    bool _isPlaying;
    public bool isPlaying => _isPlaying;

    public void setReplay(RTAMatch match)
    {
        if (match.replayId == 0) return;
        _isPlaying = false;
        display(DISPLAY_TYPE.BP);
        phaseObj.active = false;
        setData(match);
    }

    public void play()
    {
        if (_data is not { } match) return;
        _isPlaying = true;
        var (one, two) = (match.formationFirst, match.formationAfter);
        board_P1.setBlink(1);
        for (int i = 0; i < picks.Length; i++)
        {
            var (at, first, slot) = picks[i];
            bool endsTurn = i + 1 == picks.Length || picks[i + 1].first != first;
            int[] next = endsTurn ? [.. picks.Skip(i + 1).TakeWhile(other => other.first != first).Select(static other => other.slot)] : [];
            invoke(at, () =>
            {
                (first ? board_P1 : board_P2).setPick(slot, (first ? one : two).monsters.GetValueOrDefault(slot));
                foreach (int open in next) (first ? board_P2 : board_P1).setBlink(open);
            });
        }
        both(ban, static (board, formation) => board.setBan(formation.banSlot));
        both(reserve, static (board, formation) => board.setReserve(formation.reserveSlot));
        both(leader, static (board, formation) => board.setLeader(formation.leaderSlot));
        invoke(leader, onPlayEnd);

        void both(double at, Action<BanpickBoard, RTAFormation> step) => invoke(at, () =>
        {
            step(board_P1, one);
            step(board_P2, two);
        });
    }

    void onPlayEnd()
    {
        _isPlaying = false;
        board_P1.disableBink();
        board_P2.disableBink();
        sys.dispatch(ReplayEvent.ENTER, _data!.replayId);
    }

    void directComplete()
    {
        if (!_isPlaying) return;
        clearTimer();
        applyFormation();
        onPlayEnd();
    }
}
