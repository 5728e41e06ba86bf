/*
 * Works in two steps: choose sets a category, and onSelectEssence then finds the fuse in it that
 * takes the given essence as material. Until a fuse is found, name, description and count fall
 * back to the category or to a hint. Each choice sets the count back to 1 and reports through
 * onChange; start checks the stock and hands over the wish.
 */
using dbc;

/// <summary>Better essences out of others.</summary>
sealed class FuseBrewing : Brewing
{
    EssenceFuseCategory? _curFuseCategory;
    EssenceFuse? _curFuse;

    public override string row => "item/essence_fuse_category";
    public override IReadOnlyList<object?> choices => [.. DBC.essenceFuseCategories.Values];

    public override void choose(object? choice)
    {
        _curFuseCategory = choice as EssenceFuseCategory;
        // The old fuse belongs to the former category and must not outlive it.
        _curFuse = null;
        count = 1;
        onChange();
    }

    public override void pick()
    {
        if (_curFuseCategory != null) View.open(WINDOW_ID.HELIX, _curFuseCategory);
    }

    /// <summary>Nothing if the essence cannot be fused in this way.</summary>
    public static EssenceFuse? find(EssenceFuseCategory? category, int essence) =>
        category == null ? null : DBC.essenceFuses.Values.FirstOrDefault(fuse => fuse.category == category.id && fuse.material.id == essence);

    /// <summary>
    /// An essence that has no fuse in this category clears the choice, so the window goes back to
    /// asking for one.
    /// </summary>
    public void onSelectEssence(int essence)
    {
        if (_curFuseCategory == null) return;
        (_curFuse, count) = (find(_curFuseCategory, essence), 1);
        onChange();
    }

    public override void draw(KettlePicture picture) => picture.show(_curFuse == null ? null : ThingIcons.essence(_curFuse.material.id));
    public override string name => _curFuse == null ? _curFuseCategory?.name ?? "" : DBC.essences[_curFuse.material.id].name;
    public override string description => _curFuse == null ? DBC.text.select_fuse_target : DBC.essences[_curFuse.material.id].description;
    /// <summary>
    /// Without a fuse there is nothing to multiply; with one, up to 10 at once.
    /// </summary>
    public override int most => _curFuse == null ? 1 : 10;

    /// <summary>
    /// Material for the whole batch: 5 each at a count of 3 makes 15.
    /// </summary>
    int need => _curFuse == null ? 0 : _curFuse.material.count * count;

    public override string countText
    {
        get
        {
            if (_curFuse == null) return "";
            int have = held(_curFuse.material.id);
            // With 12 held and 15 needed this reads 12/15 in red; exactly 15 is enough and stays
            // white.
            return strutil.warp($"{have}/{need}", have < need ? Config.color.red : Config.color.white);
        }
    }

    protected override int gold => _curFuse?.costGold ?? 0;
    /// <summary>
    /// Shows what is gained, multiplied by the count; the material appears in countText instead.
    /// </summary>
    public override EssenceEntity[] essences => _curFuse == null ? [] : scaled([_curFuse.reward], needed: false);
    public override bool areGains => true;
    public override string label => DBC.text.craft_fuse;

    public override void start(Callback<Callback> brew)
    {
        // Copied, because the kettle calls back later, when another fuse or count may be chosen.
        var (fuse, times) = (_curFuse, count);
        if (fuse == null) View.prompt(DBC.text.not_select_yet);
        else if (hasEssences([fuse.material], times) && canPay()) brew(() => sys.dispatch(CraftEvent.FUSE_ESSENCE, fuse.id, times));
    }
}
