/*
 * Shows one rival at a gate, or an empty gate. setData, clear and setLight each change one piece
 * of state and call refresh, which works out the whole look from _data and _isLight, so their
 * order does not matter. setNumber stands apart and only touches the number and the direction of
 * the gate. A click on an open gate dispatches the attack.
 */
using System.Globalization;
using pb_aiarena;
using runtime.aiarena;

/// <summary>A rival of the quiet duels behind his garden gate. While the other half of the garden is looked at, it is dark here.</summary>
[Templated]
public sealed class AiaUserRenderer : Component
{
    public Sprite? lightOpen, lightClose, lightFailed, lightSuccess, darkOpen, darkClose, darkFailed, darkSuccess;

    [Part] Text nameLabel, scoreLabel, winloseLabel, numberLabel;
    [Part] Image iconImage;
    [Part] Box imageRT, infoGroup;
    [Part] Button btn;

    static readonly Color dusk = new(0.5f, 0.48f, 0.72f);

    int _number;
    bool _isLight;
    AiarenaRival? _data;

    protected override void onAwake() => (btn.onClick, btn.onDisableClick) = (onAttackClick, onDisableAttackClick);

    public void setData(AiarenaRival rival)
    {
        _data = rival;
        refresh();
    }

    public void clear()
    {
        _data = null;
        refresh();
    }

    public void setLight(bool light)
    {
        _isLight = light;
        refresh();
    }

    /// <param name="n">From 1. The gates of the second half face the other way.</param>
    public void setNumber(int n)
    {
        _number = n;
        numberLabel.text = n.ToString(CultureInfo.InvariantCulture);
        // With a rivalCount of 10, gates 1 to 5 keep their direction and 6 to 10 are mirrored by a
        // width of -1.
        imageRT.localScale = new(_number > DBC.aiarenaConstants.rivalCount / 2 ? -1 : 1, 1, 1);
    }

    void refresh()
    {
        // In the dark the group is hidden even if there is a rival, though its labels are still
        // filled.
        infoGroup.active = _isLight && _data != null;
        nameLabel.text = _data?.name ?? "";
        winloseLabel.text = _data == null ? "" : strutil.param(DBC.text.n_win_n_lose, _data.winCount, _data.loseCount);
        scoreLabel.text = _data?.score.ToString(CultureInfo.InvariantCulture) ?? "";
        // An empty gate is disabled as well, since null does not fit the pattern either.
        btn.disabled = _data is not { alreadyAttacked: false };
        iconImage.color = _isLight ? Color.white : dusk;
        // The order of the cases tells the four states apart: empty, not yet attacked, beaten, and
        // last attacked without victory.
        iconImage.sprite = _data switch
        {
            null => _isLight ? lightClose : darkClose,
            { alreadyAttacked: false } => _isLight ? lightOpen : darkOpen,
            { isVictory: true } => _isLight ? lightSuccess : darkSuccess,
            _ => _isLight ? lightFailed : darkFailed,
        };
    }

    /// <summary>
    /// An empty gate matches a rival of null, as both sides are then null.
    /// </summary>
    public bool isUser(AiarenaRival? rival) => _data?.userId == rival?.userId;
    public bool isDefeated() => _data is { isVictory: true };

    public void hide() => btn.setTrigger(Trigger.Hide);
    public void appear() => btn.setTrigger(Trigger.Appear);
    public void show() => btn.setTrigger(Trigger.Show);

    void onAttackClick()
    {
        if (_data is { alreadyAttacked: false }) sys.dispatch(AiarenaEvent.ATTACK, _data.userId);
    }

    void onDisableAttackClick()
    {
        View.prompt(_data != null ? DBC.text.cant_attack_same_target : Runtime.aiarena.phase == GLOBAL_PHASE.GP_WAR ? DBC.text.aiarena_not_in_war
            : DBC.text.aiarena_waiting);
    }
}
