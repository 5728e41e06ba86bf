/*
 * Serves several tabs of the kettle; kind decides which recipe groups are offered and how the
 * result is drawn. The player chooses a group, then pick lets him name a rune type or a school,
 * and take stores the recipe that the group has for it. Everything shown is worked out from these
 * two fields on demand, so each change only has to call onChange. Finally start checks essences
 * and gold and hands over the wish.
 */
using commdef;
using dbc;
using runtime.common;

/// <summary>Runes and stones out of essences. The player chooses their kind, or the school from which some kind comes.</summary>
sealed class RecipeBrewing(CRAFT_TAB_INDEX kind) : Brewing
{
    CraftRecipeGroup? _curRecipeGroup;
    /// <summary>
    /// Set only from the current group and cleared when that changes, so a recipe implies a group;
    /// draw relies on this.
    /// </summary>
    CraftRecipe? _curRecipe;

    public override string row => "item/rune_recipe";
    public override IReadOnlyList<object?> choices => [.. DBC.craftRecipeGroups.Values.Where(group => group.group == (int)kind)];

    public override void choose(object? choice)
    {
        _curRecipeGroup = choice as CraftRecipeGroup;
        _curRecipe = null;
        count = 1;
        onChange();
    }

    public override void pick()
    {
        if (_curRecipeGroup is not { } group) return;
        // Types win if a group has both. A group with neither opens nothing.
        var (types, schools) = (group.getTypeList(), group.getSchoolList());
        if (types.Count > 0) View.open(WINDOW_ID.RUNETYPE, new RuneSelectData { runeTypes = types, onSelect = onRecipeRuneSelect });
        else if (schools.Count > 0) View.open(WINDOW_ID.RUNETYPE, new RuneSelectData { runeSchools = schools, onSelectSchool = onRecipeSchoolSelect });
    }

    void onRecipeRuneSelect(int type) => take(_curRecipeGroup?.getRecipe(type));
    void onRecipeSchoolSelect(SCHOOL school) => take(_curRecipeGroup?.getRecipe(school));

    /// <summary>
    /// A null recipe is allowed and leads back to the state before a choice.
    /// </summary>
    void take(CraftRecipe? recipe)
    {
        (_curRecipe, count) = (recipe, 1);
        onChange();
    }


    public override void draw(KettlePicture picture)
    {
        if (_curRecipe?.getRuneTemplate() is not { } rune) picture.showNothing();
        else if (kind == CRAFT_TAB_INDEX.RUNE) picture.showRune(rune.type, _curRecipeGroup!.minQuality);
        else picture.showSign(rune.type, _curRecipeGroup!.minQuality);
    }

    /// <summary>
    /// Three cases: no recipe yet gives the group's name, a recipe for a school names only that
    /// school, as the rune is not settled, and any other gives the name of its rune. The last case
    /// needs a rune template.
    /// </summary>
    public override string name => _curRecipe is not { } recipe ? _curRecipeGroup?.name ?? ""
        : recipe.displaySchool != SCHOOL.SCH_ALONE ? strutil.param(DBC.text.unknown_x_school_rune, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, recipe.displaySchool))
        : recipe.getRuneTemplate()!.name;

    public override string description
    {
        get
        {
            if (_curRecipe is not { } recipe) return DBC.text.select_rune_type;
            // Lists the kinds of the school, since no single rune can be described.
            if (recipe.displaySchool != SCHOOL.SCH_ALONE) return WindowRunetype.kindsOf(recipe.displaySchool);
            var rune = recipe.getRuneTemplate()!;
            string effect = strutil.param(rune.description, rune.setAttr.value1, rune.setAttr.value2);
            // An almighty rune shows its effect alone; others have their full name in front.
            return rune.isAlmighty ? effect : strutil.param(DBC.text.labelled, rune.fullName, effect);
        }
    }

    public override int most => _curRecipe == null ? 1 : 10;
    /// <summary>
    /// Before a recipe is chosen, the price of the group's first one stands in; a group without
    /// recipes shows 0.
    /// </summary>
    protected override int gold => _curRecipe?.costGold ?? _curRecipeGroup?.recipes?.FirstOrDefault()?.costGold ?? 0;
    /// <summary>
    /// Shown as held against needed: 4 each at a count of 3 with 7 in stock gives 7 of 12.
    /// </summary>
    public override EssenceEntity[] essences => scaled(_curRecipe?.essences ?? [], needed: true);
    public override bool areGains => false;
    public override string label => DBC.text.craft_brew;

    public override void start(Callback<Callback> brew)
    {
        // The wish keeps this recipe and count, whatever is chosen while the kettle works.
        var (recipe, times) = (_curRecipe, count);
        if (recipe == null) View.prompt(DBC.text.plugin_not_set_yet);
        else if (hasEssences(recipe.essences, times) && canPay()) brew(() => sys.dispatch(CraftEvent.CRAFT, recipe.id, times));
    }
}
