/*
 * Draws one arena opponent, a MatchUser or an NpcUser, and opens the pre-battle window for him
 * when the button is clicked. setData and setNpc both call clear first, so at most one of _data
 * and _npc is set, and the click handler and isDefeated read these fields to tell which kind is on
 * display. A beaten opponent disables the button, and a click then ends in a prompt instead of the
 * window.
 */
using System.Globalization;
using commdef;
using runtime.arena;

/// <summary>A rival on the island: a player in his tent, or one of the regulars.</summary>
[Templated]
public sealed class ArenaUserRenderer : Component
{
    public Sprite? normalSprite, defeatedSprite, normalNpcSprite, defeatedNpcSprite;

    [Part] Text tierLabel, nameLabel, numberLabel;
    [Part] Image iconImage;
    [Part] HorizontalGroup? hgroup;
    [Part] Button btn;

    MatchUser? _data;
    NpcUser? _npc;

    protected override void onAwake() => (btn.onClick, btn.onDisableClick) = (onAttackClick, onDisableAttackClick);

    public void setData(MatchUser user)
    {
        clear();
        _data = user;
        var (arena, limits) = (Runtime.arena, DBC.arenaConstants);
        // Shortly before the season ends nobody can pick on somebody whom he knows.
        bool isKnown = arena.tallyRemain.remainSecond > limits.anonymousRemainSecond || user.tier < limits.anonymousTier;
        // The name gives way to the anonymous text when two things hold together: the remaining
        // seconds are at or below anonymousRemainSecond, and the tier is at or above
        // anonymousTier.
        nameLabel.text = isKnown ? user.name : DBC.text.anonymous_player;
        numberLabel.text = user.score.ToString(CultureInfo.InvariantCulture);
        show(user.tier, user.isVictory, user.isVictory ? defeatedSprite : normalSprite);
        iconImage.color = Config.color.white;
    }

    public void setNpc(NpcUser npc)
    {
        clear();
        _npc = npc;
        (nameLabel.text, numberLabel.text) = (npc.template.name, "");
        show(npc.template.tier, npc.isDefeated, npc.isDefeated ? defeatedNpcSprite : normalNpcSprite);
    }

    /// <summary>
    /// Callers must set _data or _npc first, because the score label is shown or hidden by whether
    /// _data is null.
    /// </summary>
    void show(TIER tier, bool isBeaten, Sprite? picture)
    {
        UserHelper.setTier(tierLabel, tier);
        numberLabel.node.active = _data != null;
        btn.disabled = isBeaten;
        iconImage.sprite = picture;
        hgroup?.layout();
    }

    public void clear() => (_data, _npc) = (null, null);

    public bool isUser(MatchUser user) => _data?.userId == user.userId;
    public bool isNpc(NpcUser npc) => _npc?.npcId == npc.npcId;
    /// <summary>
    /// The player's flag is asked first and the NPC's when _data is null; a cleared item counts as
    /// not defeated.
    /// </summary>
    public bool isDefeated() => _data?.isVictory ?? _npc?.isDefeated ?? false;

    public void hide() => btn.setTrigger(Trigger.Hide);
    public void appear() => btn.setTrigger(Trigger.Appear);
    public void show() => btn.setTrigger(Trigger.Show);

    void onAttackClick()
    {
        if (_data != null || _npc != null) View.open(WINDOW_ID.PREARENA, _data ?? (object?)_npc);
    }

    void onDisableAttackClick() => View.prompt(DBC.text.already_win_target);
}
