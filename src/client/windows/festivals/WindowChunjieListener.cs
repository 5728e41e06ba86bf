/*
 * Supplies the shared festival listener with this festival's page and service; the base class does
 * the listening.
 */
using module.service;

namespace module.listener;

public sealed class WindowChunjieListener : FestivalListener
{
    [Inject] readonly WindowChunjie view = null!;
    [Inject] readonly FestivalService service = null!;

    protected override FestivalWindow page => view;
    protected override FestivalService festivals => service;
}
