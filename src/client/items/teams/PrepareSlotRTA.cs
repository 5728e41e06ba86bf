/*
 * Shows one place of a team in a match where monsters are picked and banned in turn. refresh draws
 * the BanpickMonster found in data; callers then lay marks over it with the ban, leader, reserve,
 * fixed and blink methods. These come after refresh, which hides the ban, leader and reserve
 * signs. The marks are remembered in fields, from which updateDisable works out the lock on the
 * button and updateBlink the light.
 */
using System.Globalization;
using runtime.rta;

/// <summary>One place of a team where two players choose and ban by turns.</summary>
public sealed class PrepareSlotRTA : ListItem
{
    /// <summary>
    /// The id is looked up once and shared by all places.
    /// </summary>
    static readonly int ban = Animator.id("ban");

    public int slot;
    /// <summary>Shown from head to foot instead of its face.</summary>
    public bool isWhole;

    [Part] Image iconImage, shineImage;
    /// <summary>The light on the ground, where there is one.</summary>
    [Part] Image? groundImage, ringImage;
    [Part] Text levelLabel;
    [Part] StarBar starBar;
    [Part] LeaderIcon leaderIcon;
    [Part] Box skillObj, leaderObj, reserveObj, bannedObj;

    bool _isBanned, _isLeader, _isReserve, _isBlink, _isFixed;

    public BanpickMonster? bpMonster { get; private set; }

    protected override void onAwake()
    {
        if (button == null) return;
        button.useMoveLimit = true;
        (button.onClick, button.onKeep) = (click, keep);
    }

    /// <summary>Rivals look at the player's monsters, and stand in light of their own.</summary>
    public void setRival(bool value)
    {
        // A width of -1 mirrors the picture, so that rivals face the other way.
        iconImage.node.localScale = new(value ? -1 : 1, 1, 1);
        // Both lights are optional, and unless both are there neither is coloured.
        if (groundImage == null || ringImage == null) return;
        ringImage.color = value ? rivalLight : ownLight;
        groundImage.color = ringImage.color.withAlpha(0.44f);
    }

    static readonly Color ownLight = new(0.42f, 0.66f, 1), rivalLight = new(1, 0.48f, 0.6f);

    void click() => tell(PrepareEvent.CLICK_BPSLOT);
    void keep() => tell(PrepareEvent.CHECK_BPSLOT);

    void tell(string what)
    {
        // An empty place has no monster to report, so it stays silent.
        if (bpMonster != null) sys.dispatch(what, bpMonster);
    }

    public override void refresh()
    {
        bpMonster = data as BanpickMonster;
        (skillObj.active, _isBanned) = (false, false);
        if (bpMonster == null)
        {
            showEmpty();
            return;
        }
        iconImage.node.active = levelLabel.node.active = starBar.node.active = true;
        leaderObj.active = bannedObj.active = reserveObj.active = false;
        iconImage.sprite = isWhole ? MonsterArt.body(bpMonster.template.display) : Atlas.chara?.get(bpMonster.template.display);
        levelLabel.text = bpMonster.level.ToString(CultureInfo.InvariantCulture);
        starBar.setStar(bpMonster.star, bpMonster.talentStar);
        leaderIcon.setSkill(bpMonster.leader);
    }

    public void showEmpty()
    {
        // Emptying the place drops all five marks; the two updates at the end carry that over to
        // the button and the light.
        _isBanned = _isLeader = _isReserve = _isBlink = _isFixed = false;
        iconImage.node.active = levelLabel.node.active = starBar.node.active = false;
        leaderObj.active = bannedObj.active = reserveObj.active = false;
        updateDisable();
        updateBlink();
    }

    public void clear() => showEmpty();

    public void isBanned(bool value)
    {
        bannedObj.active = _isBanned = value;
        updateDisable();
        updateBlink();
    }

    public void setLeader(bool value)
    {
        leaderObj.active = _isLeader = value;
        // The monster must be set by refresh before this, because the skill sign needs a leader
        // skill to show; without one, only leaderObj appears.
        skillObj.active = value && bpMonster?.leader != null;
        updateBlink();
    }

    public void setReserve(bool value)
    {
        reserveObj.active = _isReserve = value;
        updateBlink();
    }

    public void setFixed(bool value)
    {
        _isFixed = value;
        updateDisable();
    }

    /// <summary>The light lies over the portrait.</summary>
    public void frontBlink(bool value) => blink(iconImage, value);
    /// <summary>The light lies behind the portrait.</summary>
    public void backBlink(bool value) => blink(shineImage, value);

    void blink(Image behind, bool value)
    {
        // The image moved to index 0 is drawn first and lies lowest: moving the portrait there
        // brings the light over it, moving the light there puts it behind.
        behind.node.index = 0;
        _isBlink = value;
        updateBlink();
    }

    public void animateBan() => button?.setTrigger(ban);

    void updateDisable()
    {
        // Either reason is enough, so lifting a ban leaves a fixed place locked.
        if (button != null) button.disabled = _isFixed || _isBanned;
    }

    /// <summary>
    /// The light gives way to the reserve, ban and leader marks. _isBlink itself is kept, so the
    /// light returns once, say, the reserve mark is taken off.
    /// </summary>
    void updateBlink() => shineImage.node.active = _isBlink && !_isReserve && !_isBanned && !_isLeader;
}
