/*
 * Keeps the chosen kind of farewell and the monsters picked for it. The usual path is choose, a
 * count, pick, which opens the monster container, and then start, which asks for confirmation
 * before the kettle runs and the wish is dispatched. Changing the kind or the count empties the
 * selection, because the container was asked for monsters that fit both.
 */
using dbc;
using runtime.common;
using runtime.monster;

/// <summary>Essences out of monsters that are let go.</summary>
sealed class FarewellBrewing : Brewing
{
    MonsterDecompose? _curDecompose;
    List<SelectedMonster> _selectedMonsters = [];

    public override string row => "item/decompose";
    public override IReadOnlyList<object?> choices => [.. DBC.monsterDecomposes.Values];

    /// <summary>
    /// Assigning count runs the override below, which also drops the monsters picked for the former
    /// kind.
    /// </summary>
    public override void choose(object? choice)
    {
        (_curDecompose, count) = (choice as MonsterDecompose, 1);
        onChange();
    }

    /// <summary>Another number needs other monsters.</summary>
    public override int count
    {
        get => base.count;
        set
        {
            base.count = value;
            // A new list instead of Clear(), because start may already have handed the old one to
            // a waiting wish.
            _selectedMonsters = [];
        }
    }

    public void forget()
    {
        _selectedMonsters = [];
        onChange();
    }

    public override void pick()
    {
        if (_curDecompose is not { } row) return;
        View.open(WINDOW_ID.MONSTER_CONTAINER, new MontainerData
        {
            checkConsume = true, count = count, isCountStrict = true, star = row.star, onlyDuplicate = row.onlyDuplicate, onlyOriginStar = row.onlyOriginStar,
            schools = [.. row.schools],
            selections = _selectedMonsters, onSelect = onDecomposeMonsterSelected,
        });
    }

    void onDecomposeMonsterSelected(List<SelectedMonster> monsters)
    {
        // Copied, so later changes to the container's list do not reach this one.
        _selectedMonsters = [.. monsters];
        onChange();
    }

    bool isPicked => _selectedMonsters.Count >= count;

    /// <summary>
    /// A storedId of 0 means the monster is not from the storage. If the storage does not know the
    /// id, template 0 is looked up instead of failing.
    /// </summary>
    static MonsterTemplate? storedTemplate(SelectedMonster picked) =>
        picked.storedId == 0 ? null : DBC.monsters.GetValueOrDefault(Runtime.monster.getStorageKey(picked.storedId)?.TemplateId ?? 0);

    public override void draw(KettlePicture picture)
    {
        // Only a single monster is shown by its own picture, found by monsterId if that is at
        // least 1 and in the storage otherwise. Several get the common icon once the count is
        // reached: 3 of 5 still show the plus sign.
        var template = _selectedMonsters is not [var only] ? null
            : only.monsterId >= 1 ? Runtime.monster.get(only.monsterId)?.template : storedTemplate(only);
        if (template != null) picture.show(Atlas.chara?.get(template.display));
        else if (isPicked) picture.show(Config.sprite.iconMonster);
        else picture.showNothing();
    }

    public override string name => _curDecompose?.name ?? "";
    public override string description => DBC.text.craft_farewell_tip;
    public override int most => _curDecompose?.batchMax ?? 1;
    public override string countText => $"{_selectedMonsters.Count}/{count}";
    protected override int gold => _curDecompose?.costGold ?? 0;
    /// <summary>
    /// Gains for the whole batch: 3 essences each at a count of 4 are shown as 12.
    /// </summary>
    public override EssenceEntity[] essences => scaled(_curDecompose?.essences ?? [], needed: false);
    public override bool areGains => true;
    public override string label => DBC.text.craft_farewell;

    public override void start(Callback<Callback> brew)
    {
        if (_curDecompose is not { } row) return;
        // Held in a local for the confirmation and the brewing, during which the field may get
        // another list.
        var leaving = _selectedMonsters;
        // Picks that yield no monster or no template drop out of the two lists. If Farewell has no
        // question of its own for them, the general one is asked.
        string question = Farewell.question([.. leaving.Select(static picked => Runtime.monster.get(picked.monsterId)).OfType<Monster>()],
            leaving.Select(storedTemplate).OfType<MonsterTemplate>()) ?? DBC.text.decompose_disappear_confirm;
        // Gold is checked before the question, so the player is not asked about something he
        // cannot pay for.
        if (leaving.Count == 0) View.prompt(DBC.text.monster_not_set_yet);
        else if (canPay()) View.confirm(question, Handler.make(() => brew(() => sys.dispatch(CraftEvent.DECOMPOSE_MONSTER, row.id, leaving))));
    }
}
