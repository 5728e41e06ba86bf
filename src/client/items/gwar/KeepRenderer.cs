/*
 * Draws a ship on the war map for an enemy keep, an allied keep, an NPC keep or a member preset.
 * Each of the four public setters clears the former source, stores its own, and then sets labels,
 * health and ship look through the shared helpers. A click goes to showKeepInfo, which chooses the
 * window, prompt or request by whichever source is set.
 */
using System.Globalization;
using commdef;
using runtime.gwar;

/// <summary>A keep on the lake: a ship at anchor, who holds it, and how many lights still burn on it.</summary>
[Templated]
public sealed class KeepRenderer : Component
{
    public Sprite? shipEnemyNormal, shipEnemyWeak, shipAllyNormal, shipAllyWeak;

    [Part] TierStar medal;
    [Part] Text nameLabel, numberLabel;
    [Part] Image iconImage;
    [Part] Button btn;
    [Part] Box weakEffect, runObj, stopObj, numberObj;
    [Part] Animator animator;
    [Part] Image[] barSlots;

    /// <summary>
    /// At most one of these four is set at a time, because every setter calls clear first. The
    /// click handler depends on that to know what the ship stands for.
    /// </summary>
    Keep? _data;
    KeepBase? _ally;
    KeepNpc? _npc;
    GwarMember? _preset;

    protected override void onAwake() => btn.onClick = showKeepInfo;

    /// <summary>No two ships sway together.</summary>
    protected override void onEnable() => animator.play("float", Random.Shared.NextSingle());

    /// <summary>
    /// Only the references are dropped; the picture stays until a setter draws anew, but a click
    /// then does nothing.
    /// </summary>
    public void clear()
    {
        _data = null;
        _ally = null;
        _npc = null;
        _preset = null;
    }

    public void setKeep(Keep keep)
    {
        clear();
        _data = keep;
        show(keep.arenaTier, keep.userLevel, keep.userName, keep.keepNumber);
        setHp(keep.hp, DBC.gwarConstants.keepMaxHp);
        // An enemy who has left looks as weak as one without health. An attack already made on
        // this keep greys the ship.
        showShip(shipEnemyNormal, shipEnemyWeak, keep.hp < 1 || keep.leaved, Runtime.gwar?.isAttacked(keep.userId) == true);
    }

    public void setAllyKeep(KeepBase keep)
    {
        clear();
        _ally = keep;
        var owner = Runtime.guild?.getMember(keep.userId);
        // A keep whose owner is not found in the guild still appears, with the lowest fallback
        // tier used here and no name.
        show(owner?.arenaTier ?? TIER.TIER_COPPER1, owner?.level ?? 0, owner?.name, keep.keepNumber);
        setHp(keep.hp, DBC.gwarConstants.keepMaxHp);
        showShip(shipAllyNormal, shipAllyWeak, keep.hp < 1, false);
    }

    public void setNpc(KeepNpc npc)
    {
        clear();
        _npc = npc;
        show(npc.template.tier, npc.template.level, npc.template.name, npc.id);
        setHp(npc.hp, DBC.gwarConstants.keepMaxHp);
        showShip(shipEnemyNormal, shipEnemyWeak, npc.hp < 1, Runtime.gwar?.npcSituation?.attackedKeeps.Contains(npc.id) == true);
    }

    /// <summary>Between wars the ships lie still, and show who would defend.</summary>
    public void setPresetKeep(GwarMember member)
    {
        clear();
        _preset = member;
        show(member.info?.arenaTier ?? TIER.TIER_COPPER1, member.info?.level ?? 0, member.info?.name, 0);
        setHp(DBC.gwarConstants.keepMaxHp, DBC.gwarConstants.keepMaxHp);
        showShip(shipAllyNormal, shipAllyWeak, false, false);
        // These must follow showShip, which turns stopObj off and sets the animator speed to 1.
        // Done earlier, they would be undone and the ship would sway.
        runObj.active = false;
        stopObj.active = true;
        animator.speed = 0;
    }

    void show(TIER tier, int level, string? name, int number)
    {
        medal.setTier(tier);
        nameLabel.text = name == null ? "" : $"{strutil.param(DBC.text.lv_n, level)} {name}";
        // Number 0 hides the badge, which is how a preset keep appears without one.
        numberObj.active = number > 0;
        numberLabel.text = number.ToString(CultureInfo.InvariantCulture);
    }

    void showShip(Sprite? normal, Sprite? weak, bool isWeak, bool isAttacked)
    {
        iconImage.sprite = isWeak ? weak : normal;
        iconImage.color = isAttacked ? Config.color.grey : Config.color.white;
        // Warm water lies where somebody can still attack.
        weakEffect.active = isWeak;
        runObj.active = !isWeak && !isAttacked;
        stopObj.active = false;
        animator.speed = 1;
    }

    public void setHp(int cur, int max)
    {
        // The first cur lights are white, those up to max stay active but clear, and the rest are
        // switched off. With 5 slots, cur 2 and max 3, slots 0 and 1 are lit, slot 2 is clear, and
        // 3 and 4 are inactive.
        for (int i = 0; i < barSlots.Length; i++) (barSlots[i].node.active, barSlots[i].color) = (i < max, i < cur ? Color.white : Color.clear);
    }

    void showKeepInfo()
    {
        // The leaved test must come before the plain null test, or a departed enemy would open the
        // keep window.
        if (_data is { leaved: true }) View.open(WINDOW_ID.ALERT, DBC.text.gwar_member_leaved);
        else if (_data != null) View.open(WINDOW_ID.GWARKEEP, _data);
        else if (_npc != null) onAttackNpc();
        else if (_ally != null || _preset != null) showMember(Runtime.gwar?.getMember(_ally?.userId ?? _preset!.id));
    }

    static void showMember(GwarMember? member)
    {
        // An expired cooldown sends a request for the member's formation; until then the window
        // opens with the member as already known.
        if (member == null) View.open(WINDOW_ID.ALERT, DBC.text.gwar_member_leaved);
        else if (member.formationCooldown.expired) sys.dispatch(GwarEvent.QUERY_ALLY_FORMATION, member.id);
        else View.open(WINDOW_ID.GWARKEEP, member);
    }

    void onAttackNpc()
    {
        // The checks run from the target to the player: already attacked, already beaten, then no
        // chances left. Only the first that applies gives a prompt, and the preparation window
        // opens when none does.
        if (Runtime.gwar?.npcSituation is not { } npcs) return;
        if (npcs.attackedKeeps.Contains(_npc!.id)) View.prompt(DBC.text.cant_attack_same_target);
        else if (_npc.hp == 0) View.prompt(DBC.text.already_win_target);
        else if (npcs.remainChance == 0) View.prompt(DBC.text.gwar_chance_all_used);
        else showPregwar();
    }

    void showPregwar() => View.open(WINDOW_ID.PREGWAR, _npc ?? (object?)_data);
}
