using dbc;

/// <summary>Pieces of a scroll, and whether there are enough to glue them together.</summary>
public sealed class PieceRenderer : ListItem
{
    [Part] Text countLabel;
    [Part] Image iconImage;
    [Part] Button collectBtn;
    [Part] Progresser progressBar;
    [Part] Node sweepLight;

    ScrollPiece? piece;

    protected override void onAwake() => collectBtn.onClick = fuse;

    public override void refresh()
    {
        piece = data as ScrollPiece;
        if (piece == null) return;
        int count = Runtime.summon.getPieceCount(piece.id);
        countLabel.text = $"{count}/{piece.fusionCount}";
        iconImage.sprite = Atlas.symbol?.get(piece.icon);
        progressBar.set((float)count / piece.fusionCount);
        sweepLight.active = count >= piece.fusionCount;
        // It still says how many are missing.
        collectBtn.inactive = !sweepLight.active;
    }

    void fuse()
    {
        if (piece != null) sys.dispatch(SummonEvent.TRY_FUSE_PIECE, piece.id);
    }
}
