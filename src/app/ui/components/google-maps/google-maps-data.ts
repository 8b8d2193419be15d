export interface GoogleMapsData {
  center?: google.maps.LatLngLiteral;
  zoom?: number;
  options?: google.maps.MapOptions;
  markers?: GoogleMapsMarker[];
}

export interface GoogleMapsMarker {
  position: google.maps.LatLngLiteral;
  options?: google.maps.MarkerOptions;
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each map gives its markers something of its own
  args?: any;
}
