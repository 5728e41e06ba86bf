/*
 * Builds or changes one defence team on top of PlacementWindow, by overriding its hooks for the
 * saved team, the listing, the rank and the refusals. onOpen first takes the formation and the
 * type of the keep that uses it, and only then calls the base, because those hooks read both
 * fields. At the end complete sends the built formation as a change or as a new one and closes.
 */
using commdef;
using runtime.chat;
using runtime.monster;
using runtime.siege;

/// <summary>One of the player's defences in a siege. A keep that waits for it has a say in who may stand there.</summary>
public sealed class WindowSiegeplacement : PlacementWindow
{
    const int nat4 = 4;

    [Part] SiegeReactorLabel siegeLabel;
    [Part] Button shareBtn;

    /// <summary>Null for a new one.</summary>
    SelfFormation? _data;
    SIEGE_KEEP_LIMIT _keepType;

    protected override BATTLE_SCENE scene => BATTLE_SCENE.SIEGE;
    /// <summary>
    /// A copy of the saved ids, or for a new team an array of zeros with one entry for each place.
    /// </summary>
    protected override int[] savedTeam => [.. _data?.monsterIds ?? new int[DBC.siegeConstants.battleMonsterMax]];

    protected override void onAwake()
    {
        base.onAwake();
        shareBtn.onClick = () => ifReady(() => View.open(WINDOW_ID.SHARE, ChatShareData.ofDefense(SHARE_TYPE.SIEGE_DEFENSE, _builder!.getFormation())));
    }

    protected override void onOpen()
    {
        _data = initParam as SelfFormation;
        checkKeepType();
        base.onOpen();
    }

    void checkKeepType()
    {
        // A new formation, or one that no preset uses, gives null, and so no limit on its
        // monsters.
        var keep = _data == null || SiegeHelper.getUsingPreset(Runtime.user.id, _data.id) is not { } slot ? null : DBC.siegePresets.GetValueOrDefault(slot.number);
        siegeLabel.setPreset(keep);
        _keepType = keep?.type ?? SIEGE_KEEP_LIMIT.SKL_NONE;
    }

    /// <summary>
    /// Monsters busy in the siege are hidden, except those of this very formation, which would
    /// otherwise vanish from its own list.
    /// </summary>
    protected override bool isListed(Monster monster) => !monster.inSiege || _data?.monsterIds.Contains(monster.id) == true;
    /// <summary>
    /// Only the limit on the single monster counts here; the star limit depends on the team so far.
    /// </summary>
    protected override int rank(Monster monster) => checkNatLimit(monster) ? 1 : 0;

    protected override bool oneOfKind => true;

    /// <summary>
    /// The first reason found wins, and those of the base class come first.
    /// </summary>
    protected override string? refusal(Monster monster) => base.refusal(monster) is { } reason ? reason
        : checkNatLimit(monster) ? DBC.text.siege_nat4_prompt
        : checkStarLimit(monster) ? DBC.text.siege_12star_prompt : null;

    /// <summary>
    /// Four stars still pass, five do not.
    /// </summary>
    bool checkNatLimit(Monster monster) => _keepType == SIEGE_KEEP_LIMIT.SKL_NAT4 && monster.template.defaultStar > nat4;
    /// <summary>
    /// With a limit of 12 and a builder total of 9, a monster of three stars passes and one of four
    /// is refused.
    /// </summary>
    bool checkStarLimit(Monster monster) =>
        _keepType == SIEGE_KEEP_LIMIT.SKL_12_STAR && DBC.siegeConstants.keepLimitStar < monster.template.defaultStar + _builder!.totalNatStar;

    protected override void complete()
    {
        if (_data != null) sys.dispatch(SiegeEvent.MODIFY_FORMATION, _data.id, _builder!.getFormation());
        else sys.dispatch(SiegeEvent.ADD_FORMATION, _builder!.getFormation());
        Close();
    }

    protected override void test() => View.open(WINDOW_ID.PRESIEGE, _builder!.getFormation());
}
