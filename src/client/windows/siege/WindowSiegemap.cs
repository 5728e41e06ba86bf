/*
 * Draws the siege map on cards that onAwake makes once, one for each place of a keep. On opening
 * and on each general siege update, init resets the bases and fills the cards from the war, or
 * from the plan when there is none. On the way it notes in keeps and presetKeeps which card shows
 * what; updateKeep and updatePreset look there and do nothing for an unknown keep. Marking runs
 * apart from this: showMark remembers a keep and opens a layer, onMark sends the change, closeMark
 * forgets the keep.
 */
using dbc;
using runtime.siege;

/// <summary>
/// Three lands around a hill. The player's guild always lives in the blue one; keeps stand where their first owners live, whoever
/// holds them now. Between wars its planned keeps are shown.
/// </summary>
public sealed partial class WindowSiegemap : WindowBase
{
    const float boostSpeed = 1.5f;
    static readonly Vector2 cardSize = new(200, 260);

    [Part] Box keepBlueContainer, keepRedContainer, keepYellowContainer, redHPObj, yellowHPObj, markLayer, markTransform;
    [Part] Button blueBaseBtn, redBaseBtn, yellowBaseBtn;
    [Part] Progresser redHPBar, yellowHPBar;
    [Part] Animator blueBaseAnim, redBaseAnim, yellowBaseAnim;
    [Part] Node blueNormalEfx, redNormalEfx, yellowNormalEfx, blueBoostEfx, redBoostEfx, yellowBoostEfx;
    [Part] ToggleButton markBtn;
    [Part] Text markLabel;

    /// <summary>
    /// Both point to cards owned by the dictionary below, by keep id and by preset number, and are
    /// built anew in each init.
    /// </summary>
    readonly Dictionary<int, SiegeKeepRenderer> keeps = [], presetKeeps = [];
    /// <summary>
    /// The area belongs to the key, so two lands can use the same number.
    /// </summary>
    readonly Dictionary<(Box area, int number), SiegeKeepRenderer> cards = [];
    /// <summary>
    /// Set while the mark layer is up, null otherwise.
    /// </summary>
    Keep? _markingKeep;

    static Data? siege => Runtime.siege;

    protected override void onAwake()
    {
        base.onAwake();
        // Must come before the loop below, which makes its cards from this prefab.
        PrefabUtil.register<SiegeKeepRenderer>("renderer", "siege_keep_renderer");
        bindMap();
        markBtn.onClick = onMark;
        markLayer.get<Button>()!.onClick = closeMark;
        blueBaseBtn.onClick = static () => View.open(WINDOW_ID.SIEGEBASE, SIEGE_CAMP.BLUE);
        redBaseBtn.onClick = static () => openEnemyBase(SIEGE_CAMP.RED);
        yellowBaseBtn.onClick = static () => openEnemyBase(SIEGE_CAMP.YELLOW);
        foreach (var template in DBC.siegeKeeps.Values) createCard(template);
    }

    void createCard(KeepTemplate template)
    {
        // A template without a land gets no card; the later lookups then pass over it.
        if (areaOf((SIEGE_CAMP)template.camp) is not { } area || PrefabUtil.inst<SiegeKeepRenderer>() is not { } card) return;
        var box = (Box)card.node;
        // The number is the index of a child in the land, counted from zero. ElementAt throws if
        // the land has too few children.
        box.setParent(area.children.ElementAt(template.number));
        box.anchorMin = box.anchorMax = box.pivot = new(0.5f);
        box.wish = Wish.none;
        box.sizeDelta = cardSize;
        box.anchored = default;
        box.localScale = Vector3.One;
        ScrollElement.bind(box);
        card.setTemplate(template);
        cards[(area, template.number)] = card;
    }

    /// <summary>
    /// Null for a camp without a land, which callers take as a sign to skip.
    /// </summary>
    Box? areaOf(SIEGE_CAMP camp) =>
        camp switch { SIEGE_CAMP.BLUE => keepBlueContainer, SIEGE_CAMP.RED => keepRedContainer, SIEGE_CAMP.YELLOW => keepYellowContainer, _ => null };

    protected override void onOpen()
    {
        // onClose leaves the mark layer as it is, so one from the last visit is put away here.
        closeMark();
        init();
        sys.listen(SiegeEvent.SHOW_MARK, showMark);
    }

    protected override void onClose()
    {
        // The cards are kept for the next opening, so their timers are stopped by hand.
        foreach (var card in cards.Values) card.clearTimer();
    }

    protected override void onShow() => mapScroller.node.active = true;
    protected override void onHide() => mapScroller.node.active = false;

    public void init()
    {
        // War and plan share the blue cards. An old entry left here would let a late preset update
        // paint over a keep of the war.
        keeps.Clear();
        presetKeeps.Clear();
        // Every base starts at rest, so a camp that showWar does not update keeps no glow from
        // before.
        foreach (var camp in (SIEGE_CAMP[])[SIEGE_CAMP.BLUE, SIEGE_CAMP.RED, SIEGE_CAMP.YELLOW]) setBase(camp, 0);
        redHPObj.active = yellowHPObj.active = Runtime.siegeInWar && siege!.inPostPhase;
        if (Runtime.siegeInWar) showWar(siege!.warInfo!);
        else showPlan();
    }

    void showWar(WarInfo war)
    {
        foreach (var camp in war.camps)
        {
            if (siege!.inNormalWar) updateCamp(camp);
            // The cast makes it a division of floats: 300 of 1200 points give 0.25.
            float share = (float)camp.resource / DBC.siegeConstants.resourcePointVictory;
            if (war.getCampType(camp.campId) == SIEGE_CAMP.RED) redHPBar.percentage = share;
            else if (war.getCampType(camp.campId) == SIEGE_CAMP.YELLOW) yellowHPBar.percentage = share;
        }
        // The land comes from the camp in the template and not from keep.campId, the present
        // holder, so a conquered keep does not move.
        foreach (var keep in war.keeps)
            if (keep.template is { } template && areaOf(war.getCampType(template.camp)) is { } area && cards.TryGetValue((area, template.number), out var card))
                (keeps[keep.keepId] = card).setKeep(keep);
    }

    void showPlan()
    {
        // All cards go back to their bare template first. Otherwise places without a preset would
        // still show the last war.
        foreach (var template in DBC.siegeKeeps.Values)
            if (areaOf((SIEGE_CAMP)template.camp) is { } area && cards.TryGetValue((area, template.number), out var card)) card.setTemplate(template);
        foreach (var preset in siege?.presets.keeps ?? [])
            if (cards.TryGetValue((keepBlueContainer, preset.number), out var card)) (presetKeeps[preset.number] = card).setPreset(preset);
    }

    /// <summary>The home of a guild shines while keeps work for it, and more with many of them.</summary>
    void setBase(SIEGE_CAMP camp, int activeKeeps)
    {
        var (home, normal, boost) = camp switch
        {
            SIEGE_CAMP.BLUE => (blueBaseAnim, blueNormalEfx, blueBoostEfx),
            SIEGE_CAMP.RED => (redBaseAnim, redNormalEfx, redBoostEfx),
            _ => (yellowBaseAnim, yellowNormalEfx, yellowBoostEfx)
        };
        // With a threshold of 5, no active keep gives no effect and a speed of 0, three give the
        // normal effect at speed 1, and five the boost at 1.5.
        bool isBoosting = activeKeeps >= DBC.siegeConstants.resourceBoostThreshold;
        normal.active = activeKeeps > 0 && !isBoosting;
        boost.active = isBoosting;
        home.speed = activeKeeps == 0 ? 0 : isBoosting ? boostSpeed : 1;
    }

    public void updateCamp(Camp camp)
    {
        // Outside the battle phase the count is taken as 0, which stills the base whatever the
        // camp holds.
        if (siege?.warInfo?.getCampType(camp.campId) is { } colour and not SIEGE_CAMP.NONE) setBase(colour, siege.inBattlePhase ? camp.keepCountActive : 0);
    }

    public void updatePreset(PresetKeep preset) => presetKeeps.GetValueOrDefault(preset.number)?.setPreset(preset);
    public void updateKeep(Keep keep) => keeps.GetValueOrDefault(keep.keepId)?.setKeep(keep);

    static void openEnemyBase(SIEGE_CAMP camp)
    {
        // An enemy base opens only in the post phase of a war, and only if isBaseLinked accepts it
        // for the blue camp. The first test also guards the siege! after it.
        if (!Runtime.siegeInWar || !siege!.inPostPhase || siege.warInfo is not { } war) View.prompt(DBC.text.siege_base_desc);
        else if (SiegeHelper.isBaseLinked(war.getCampId(camp), war.blueCampId, true)) View.open(WINDOW_ID.SIEGEBASE, camp);
        else View.prompt(DBC.text.cant_attack_far_keep);
    }

    void showMark(Keep keep)
    {
        if (!Runtime.siegeInWar || siege?.warInfo is not { } war) return;
        if (keep.campId == war.blueCampId) View.prompt(DBC.text.cant_mark_self_keep);
        else if (!keeps.TryGetValue(keep.keepId, out var card)) return;
        else if (!keep.marked && war.markCount >= DBC.siegeConstants.keepMarkCountMax) View.prompt(DBC.text.mark_count_max);
        else
        {
            _markingKeep = keep;
            // The card's parent is its place in the land, so the controls appear over the keep.
            markTransform.position = card.node.parent!.position;
            markLayer.active = true;
            markBtn.selected = keep.marked;
            markLabel.text = keep.marked ? DBC.text.war_unmark : DBC.text.war_mark;
        }
    }

    void onMark()
    {
        // Asks for the opposite of the present mark; the layer closes without waiting for an
        // answer.
        if (_markingKeep is { } keep) sys.dispatch(SiegeEvent.MARK_KEEP, keep.keepId, !keep.marked);
        closeMark();
    }

    void closeMark() => (_markingKeep, markLayer.active) = (null, false);
}
